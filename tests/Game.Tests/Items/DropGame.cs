/*
 * Wires a drop system to a recording view in place of the animated one. The constructor hands the
 * object itself to DropSystem as its view service, so whatever the system would show ends up in
 * Shown, in call order. Tests prepare stock, limits and buffs through Items, act through System,
 * Providers or Conditional, and then read Shown or listen on Messages.
 */
using System.Numerics;

namespace Ostrevia.Game.Tests;

/// <summary>Everything that has to do with drops, but nothing flies: what would fly is written down instead.</summary>
sealed class DropGame : IDropViewService
{
    /// <summary>
    /// Rolls must exist before Providers and Conditional, which share it. The property initializers
    /// have run by now, so Messages and Sounds are ready to be passed on.
    /// </summary>
    public DropGame(params Entity[] more)
    {
        Items = new(more);
        Rolls = new DropRollService(new Random(1));
        Providers = new DropProviderService(Rolls);
        Conditional = new ConDropService(Items.Conditions, Rolls);
        System = new DropSystem(Items.Buffs, Rolls, Items.Inventory, this, Sounds, Items.Limits, Conditional, Messages, new KeysAsTexts());
    }

    public TestItems Items { get; }
    public UISoundsPlayer Sounds { get; } = new(new Stage().Mixer, new(1));
    public GameState State { get; } = new();
    public MessageService Messages { get; } = new();
    public DropRollService Rolls { get; }
    public DropProviderService Providers { get; }
    public ConDropService Conditional { get; }
    public DropSystem System { get; }
    public List<IDropInfo> Shown { get; } = [];

    public void WorldDrop(List<IDropInfo> drop) => Shown.AddRange(drop);
    public void WorldDrop(Vector3 worldPosition, List<IDropInfo> drop) => Shown.AddRange(drop);
    public void WindowDrop(List<IDropInfo> drop) => Shown.AddRange(drop);
    public void WindowDrop(View? from, List<IDropInfo> drop) => Shown.AddRange(drop);
    public void WindowDrop(Vector2 position, List<IDropInfo> drop) => Shown.AddRange(drop);
    public void WindowDrop(Vector2 from, View to, List<IDropInfo> drop) => Shown.AddRange(drop);
    public void WindowDropAsWorld(List<IDropInfo> drop) => Shown.AddRange(drop);
    public void WindowDropAsWorld(View? from, List<IDropInfo> drop) => Shown.AddRange(drop);
    public void WindowDropAsWorld(Vector2 from, List<IDropInfo> drop) => Shown.AddRange(drop);
    public bool IsUnderWay(DropType type) => false;
}
