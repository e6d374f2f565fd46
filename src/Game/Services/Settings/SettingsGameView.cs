namespace Ostrevia.Game;

public sealed class SettingsGameModel(IQualityService quality)
{
    public ToggleButtonTextModel HdGraphicModel { get; } = new(() => quality.IsHD, isOn => isOn ? quality.SetHighResAsync() : quality.SetLowResAsync());
    public ToggleButtonTextModel FPS { get; } = ToggleButtonTextModel.Of(() => quality.Is60FPS, quality.Set60FPS);
    public ToggleButtonTextModel Animations { get; } = ToggleButtonTextModel.Of(() => quality.IsAdvancedAnimations, quality.SetAdvancedAnimations);
}

public sealed class SettingsGameView : SettingsSection
{
    public readonly ToggleButtonText HdGraphic = Line("text_graphics_lvl");
    public readonly ToggleButtonText FPS = Line("text_settings_60_fps");
    public readonly ToggleButtonText Animations = Line("text_settings_reward_animation");

    public SettingsGameView() : base("text_settings_game_tab", "symbol_settings") => Add(HdGraphic, FPS, Animations);

    static ToggleButtonText Line(string key) => new(key) { Surface = Backgrounds.Well(20), Grow = 1 };
}

public sealed class SettingsGameViewModel : ZCViewBinder<SettingsGameModel, SettingsGameView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new ToggleButtonTextViewModel().Setup(Model.HdGraphicModel, View.HdGraphic),
        new ToggleButtonTextViewModel().Setup(Model.FPS, View.FPS),
        new ToggleButtonTextViewModel().Setup(Model.Animations, View.Animations),
    ];
}
