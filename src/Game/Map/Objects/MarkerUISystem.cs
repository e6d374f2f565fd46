namespace Ostrevia.Game;

/// <summary>Marks parts of the interface, one at a time. Nothing in the game uses this service at present.</summary>
public interface IMarkerUISystem
{
    void MarkUI(View uiElement);
    void UnmarkUI();
}

public sealed class MarkerUISystem : IMarkerUISystem
{
    View? _highlight;

    public void MarkUI(View uiElement)
    {
        UnmarkUI();
        _highlight = uiElement.Add(Assets.Build<View>(InterfaceHighlight.Key)!);
    }

    public void UnmarkUI()
    {
        _highlight?.Destroy();
        _highlight = null;
    }
}

/// <summary>A bright ring around the view to which it is added. It fades and shines again without end.</summary>
public sealed class InterfaceHighlight : Image
{
    public const string Key = "Prefabs/FX/ui_hight_light";

    const float Faintest = 0.35f, Pulse = 0.5f;

    public InterfaceHighlight() : base(Backgrounds.Ring()) => (Inset, TakesTaps, KeepsProportions) = (0, false, false);

    protected override void SwitchedOn()
    {
        base.SwitchedOn();
        this.StopMotions();
        Opacity = 1;
        this.FadeTo(Faintest, Pulse).Eased(Eases.InOutSine).Looped(Motion.Endless, backAndForth: true);
    }
}
