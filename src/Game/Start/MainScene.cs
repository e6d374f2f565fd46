/*
 * Puts the city world and the interface root on the stage, with one loader shared by both.
 */
namespace Ostrevia.Game;

public sealed class MainScene : IMainScene
{
    public MainScene(Stage stage)
    {
        World = stage.Root.Add(new World { Name = "city" });
        World.Camera.Pivot = new(-18, 0, 24);
        Interface = stage.Root.Add(new RootCanvas());
        GameLoader = new GameLoader(stage);
        Interface.Add(new LoadingScreen(GameLoader));
        // The cover stays until Runner passes this same loader to World.Uncover, after the
        // services have loaded.
        World.Cover(GameLoader);
    }

    public World World { get; }
    public RootCanvas Interface { get; }
    public GameLoader GameLoader { get; }
}
