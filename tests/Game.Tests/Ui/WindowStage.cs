/*
 * Puts a world, a canvas, an overlay and a window queue on one stage that tests drive through
 * Hands, and disposes that stage at the end.
 */
namespace Ostrevia.Game.Tests;

/// <summary>Shows windows without the rest of the game.</summary>
sealed class WindowStage : IDisposable
{
    /// <summary>
    /// The Stage initialiser runs before this body, so the stage is there to add to.
    /// </summary>
    public WindowStage(ILocalizationService? texts = null)
    {
        City = Stage.Root.Add(new World());
        var root = Stage.Root.Add(new RootCanvas());
        Overlay = new OverlayController(root, texts ?? new KeysAsTexts());
        Queue = new WindowQueueController(Stage, City, Overlay);
        Hands = new Hands(Stage);
    }

    public Stage Stage { get; } = new();
    public World City { get; }
    public OverlayController Overlay { get; }
    public WindowQueueController Queue { get; }
    public Hands Hands { get; }

    public void Dispose() => Stage.Dispose();
}
