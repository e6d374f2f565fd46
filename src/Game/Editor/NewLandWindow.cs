using System.Numerics;

namespace Ostrevia.Game;

/// <summary>Celebrates land that the player has just bought.</summary>
public sealed record NewLandMessage(Expansion Land);

public sealed class NewLandWindowModel(NewLandMessage message, RewardSceneServices services, IMoveCameraToFocus camera) : RewardSceneModel(services)
{
    public override bool HideHUDElements => true;

    public override void Subscribe()
    {
        base.Subscribe();
        camera.MoveTo(message.Land.Centre, NewLandWindow.CameraSeconds);
    }
}

/// <summary>Shows fireworks and confetti over the new land. The city behind the window stays bright.</summary>
public sealed class NewLandWindow : RewardSceneWindow
{
    /// <summary>The time after which the camera has gone most of the way to the new land, in seconds. The heading appears only then.</summary>
    public const float CameraSeconds = 0.35f;

    const float HeadingSeconds = 0.5f;

    /// <summary>The heading starts above the middle, so that the land stays visible.</summary>
    static readonly Vector2 Start = HeadingPlace with { Y = 420 };

    readonly KeyLabel _promise = new("text_city_expansion_desc", Bars.Text(36)) { Position = HeadingPlace with { Y = 222 } };

    public NewLandWindow() : base("text_city_expansion_caption", new View { Inset = 0 }, buttonKey: GameConst.BTN_OK) => Scenery.Add(_promise);

    protected override Sequence PlayIntro()
    {
        StartDecoration();
        StartFireworks();
        _promise.Opacity = 0;
        Heading.Position = Start;
        Heading.Scale = new(0.3f);
        return Stage!.Tweens.Sequence()
            .Insert(CameraSeconds, Heading.FadeTo(1, HeadingSeconds))
            .Join(Heading.ScaleTo(1.4f, HeadingSeconds).Eased(Eases.OutBack));
    }

    protected override float AddEnding(Sequence ending)
    {
        float linesAt = base.AddEnding(ending);
        ending.Insert(linesAt, _promise.FadeTo(1, HeadingSeconds));
        return linesAt;
    }
}

public sealed class NewLandViewModel : RewardSceneViewModel<NewLandWindowModel, NewLandWindow>
{
    protected override IReadOnlyList<IZCBinder> CreateBinders() => [.. base.CreateBinders(), new ButtonBinder(View.Background, Model.ButtonOk)];
}
