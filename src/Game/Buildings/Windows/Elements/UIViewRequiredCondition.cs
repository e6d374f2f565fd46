namespace Ostrevia.Game;

/// <summary>Shows what the player still has to do, such as reach a level or build something else.</summary>
public sealed class UIViewRequiredCondition : Row
{
    readonly Image _icon;
    readonly Label _conditionName;

    public UIViewRequiredCondition(string icon = "", string key = "")
    {
        _icon = new Image(Assets.Picture(icon)) { Size = new(52) };
        _conditionName = new KeyLabel(key, new(22, TextWeight.Black) { Colour = Palette.Short, LineHeight = 1.1f }) { Grow = 1 };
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
