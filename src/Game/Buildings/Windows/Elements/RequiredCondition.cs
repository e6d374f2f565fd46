namespace Ostrevia.Game;

/// <summary>Something that the player has yet to do, such as reach a level or build a road.</summary>
public sealed class UIViewRequiredCondition : Row
{
    readonly Image _icon = new() { Size = new(52) };
    readonly Label _conditionName = new("", new(22, TextWeight.Black) { Colour = Palette.Short, LineHeight = 1.1f }) { Grow = 1 };

    public UIViewRequiredCondition()
    {
        Surface = Backgrounds.ShortWell();
        Padding = new(12, 8);
        Spacing = 14;
        Add(_icon, _conditionName);
    }

    public void Show(UIViewRequiredConditionModel condition)
    {
        _icon.ShowOrHide(condition.Icon);
        _conditionName.Text = condition.ConditionName;
    }
}

public sealed record UIViewRequiredConditionModel(string ConditionName, Picture? Icon);
