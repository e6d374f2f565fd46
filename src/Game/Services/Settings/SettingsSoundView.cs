/*
 * Offers the language and three volumes: effects, music and master. The model builds one line
 * model per volume over the same audio system, told apart only by the Volume value. The view holds
 * the matching rows, and the view model pairs each with its model, so a further volume needs an
 * entry in all three classes.
 */
namespace Ostrevia.Game;

public sealed class SettingsVolumeModel(IAudioSystem audio, Func<LanguageChooserModel> makeLanguages)
{
    public SoundSettingLineModel SoundEffectsLineModel { get; } = new(audio, Volume.Sound);
    public SoundSettingLineModel MusicEffectsLineModel { get; } = new(audio, Volume.Music);
    public SoundSettingLineModel MasterEffectsLineModel { get; } = new(audio, Volume.Master);
    /// <summary>
    /// The chooser needs services that this model does not take, so a factory makes it.
    /// </summary>
    public LanguageChooserModel Languages { get; } = makeLanguages();
}

public sealed class SettingsSoundView : SettingsSection
{
    public readonly SoundSettingLine SoundEffectsLine = new("text_sounds");
    public readonly SoundSettingLine MusicEffectsLine = new("text_music");
    public readonly SoundSettingLine MasterEffectsLine = new("text_master_volume");
    public readonly LanguageChooser Languages = new();

    // The language comes first, so that its list has room to open downwards.
    public SettingsSoundView() : base("text_settings_sound_tab", "symbol_sound") => Add(Languages, SoundEffectsLine, MusicEffectsLine, MasterEffectsLine);
}

public sealed class SettingsVolumeViewModel : ZCViewBinder<SettingsVolumeModel, SettingsSoundView>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() =>
    [
        new SoundSettingLineViewModel().Setup(Model.SoundEffectsLineModel, View.SoundEffectsLine),
        new SoundSettingLineViewModel().Setup(Model.MusicEffectsLineModel, View.MusicEffectsLine),
        new SoundSettingLineViewModel().Setup(Model.MasterEffectsLineModel, View.MasterEffectsLine),
        new LanguageChooserViewModel().Setup(Model.Languages, View.Languages),
    ];
}
