using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Game;

/// <summary>A part of a model that shows whether the building works, such as the steam from a chimney.</summary>
public interface IMapObjectAnimator
{
    void Stop();
    void Play();
}

/// <summary>Moves the pieces of a model. The name of a piece says what it does.</summary>
public static class MovingPieces
{
    /// <summary>
    /// What each named piece does. The content build refuses a model with a piece whose name neither this table nor other code knows.
    /// </summary>
    static readonly Dictionary<string, Movement> Movements = new()
    {
        ["rotor"] = new((rotor, _) => new Turning(rotor, Vector3.UnitZ, 55)),
        ["dish"] = new((dish, _) => new Turning(dish, Vector3.UnitY, 40)),
        ["wheel"] = new((wheel, _) => new Turning(wheel, Vector3.UnitX, 8)),
        ["cabin"] = new((cabin, _) => new Turning(cabin, Vector3.UnitX, -8)),
        ["cement mixer"] = new((drum, _) => new Turning(drum, Vector3.UnitY, 36)),
        ["beam"] = new((beam, _) => new Swaying(beam, Vector3.UnitX, 14, 4)),
        ["bear"] = new((bear, _) => new Swaying(bear, Vector3.UnitY, 30, 3)),
        ["trolley"] = new((trolley, _) => new Travelling(trolley, new(10, 0, 0), 14)),
        ["steam"] = new((steam, _) => new AtWork(new Steaming(steam))),
        ["arrows"] = new((arrows, _) => new AtWork(new Turning(arrows, Vector3.UnitY, 50))),
        ["carousel"] = new((carousel, _) => new AtWork(new Turning(carousel, Vector3.UnitY, 60))),
        ["crane"] = new((crane, others) => new Craning(crane, others[0]), "hook"),
        ["excavator"] = new((excavator, others) => new Digging(excavator, others[0], others[1]), "excavator arm", "excavator bucket"),
        ["door"] = new((door, others) => new TaxOfficeDoor(door, others[0], others[1]), "green light", "red light"),
        ["sign"] = new((sign, _) => new BuildingAnimation(sign)),
        ["flag"] = new((flag, others) => new BuildingAnimation(flag, others[0]), "guard"),
        ["kite"] = new((kite, others) => new BuildingAnimation(kite, others[0]), "ducks"),
        ["weathercock"] = new((cock, _) => new BuildingAnimation(cock)),
        ["policeman"] = new((policeman, points) => new Patrol(policeman, points), Patrol.Points),
    };

    /// <summary>The names of all moving pieces, and for each the other pieces that its model must have.</summary>
    public static IReadOnlyDictionary<string, string[]> Names { get; } = Movements.ToDictionary(each => each.Key, each => each.Value.Others);

    public static void Move(this ModelNode model)
    {
        foreach (var piece in model.Pieces.ToArray())
        {
            if (!Movements.TryGetValue(piece.Name, out var movement)) continue;

            // The piece gets no shadow, since the shadow of a moving piece would have to be drawn anew in every frame.
            piece.Shadow = Shadow.None;
            model.Add(movement.Begin(piece, [.. movement.Others.Select(name => model.Piece(name)!)]));
        }
    }

    /// <param name="Others">pieces of the same model that take part in the movement</param>
    sealed record Movement(Func<MeshNode, MeshNode[], Node> Begin, params string[] Others);
}

/// <summary>A movement that goes on only while the building works.</summary>
sealed class AtWork : Node, IMapObjectAnimator
{
    public AtWork(Node movement) => Add(movement);

    public void Play() => Active = true;
    public void Stop() => Active = false;
}

sealed class Turning(Node3D piece, Vector3 axis, float degreesPerSecond) : Node, IUpdated
{
    public void Update(FrameTime time) => piece.LocalRotation = Quaternion.Normalize(piece.LocalRotation * Turn.About(axis, degreesPerSecond * time.Delta));
}

/// <summary>Lets a piece swing to both sides of its place of rest.</summary>
/// <param name="seconds">the time for one swing there and back, in seconds</param>
sealed class Swaying(Node3D piece, Vector3 axis, float degrees, float seconds) : Node, IUpdated
{
    readonly Quaternion _rest = piece.LocalRotation;
    float _time;

    public void Update(FrameTime time)
    {
        _time = (_time + time.Delta) % seconds;
        piece.LocalRotation = _rest * Turn.About(axis, degrees * MathF.Sin(MathF.Tau * _time / seconds));
    }
}

/// <summary>Moves a piece to another place and back, again and again.</summary>
/// <param name="way">the way to that place, measured along the axes of the piece itself</param>
sealed class Travelling(Node3D piece, Vector3 way, float seconds) : Node
{
    protected override void Entered()
    {
        var goal = piece.LocalPosition + Vector3.Transform(way, piece.LocalRotation);
        Stage!.Tweens.To(() => piece.LocalPosition, place => piece.LocalPosition = place, goal, seconds)
            .Eased(Eases.InOutSine).Looped(backAndForth: true).On(this);
    }
}

/// <summary>Lets puffs of steam rise from a chimney and fade.</summary>
sealed class Steaming(MeshNode steam) : Node, IUpdated
{
    const float Seconds = 3.4f;

    readonly Vector3 _mouth = steam.LocalPosition, _size = steam.LocalScale;
    float _time;

    public void Update(FrameTime time)
    {
        _time = (_time + time.Delta) % Seconds;
        float part = _time / Seconds;
        steam.LocalPosition = _mouth + new Vector3(0, 0.7f * part, 0);
        steam.LocalScale = _size * (0.7f + 0.5f * part);
        steam.TintA = Colour.White.Fade(0.9f * MathF.Sin(MathF.PI * part));
    }

    protected override void SwitchedOn() => steam.Active = true;
    protected override void SwitchedOff() => steam.Active = false;
}

/// <summary>A movement that repeats the same steps.</summary>
abstract class Cycle : Node
{
    protected override void Entered() => AddSteps(Stage!.Tweens.Sequence()).Looped().On(this);

    protected abstract Sequence AddSteps(Sequence steps);

    /// <summary>Turns a piece about an axis of its own.</summary>
    protected Motion TurnBy(Node3D piece, Vector3 axis, float degrees, float seconds) =>
        Stage!.Tweens
            .Along(() => piece.LocalRotation, turn => piece.LocalRotation = turn, seconds, (from, part) => from * Turn.About(axis, degrees * part))
            .Eased(Eases.Linear);
}

/// <summary>Lets a crane raise its hook, swing to the side, lower the hook, and swing back.</summary>
sealed class Craning(Node3D crane, Node3D hook) : Cycle
{
    /// <summary>The upward direction, seen from the crane: some cranes are modelled lying on their side.</summary>
    readonly Vector3 _up = Vector3.Transform(Vector3.UnitY, Quaternion.Inverse(crane.LocalRotation));

    protected override Sequence AddSteps(Sequence steps) => steps
        .Append(Stretch(0.6f))
        .Append(TurnBy(crane, _up, 65, 5))
        .Append(Stretch(1.3f))
        .Append(Stretch(1))
        .Append(TurnBy(crane, _up, -65, 5));

    Motion Stretch(float length) =>
        Stage!.Tweens.To(() => hook.LocalScale, scale => hook.LocalScale = scale, Vector3.One + (length - 1) * _up, 2);
}

sealed class Digging(Node3D excavator, Node3D arm, Node3D bucket) : Cycle
{
    protected override Sequence AddSteps(Sequence steps) => steps
        .Append(TurnBy(bucket, Vector3.UnitX, -90, 2))
        .Append(TurnBy(arm, Vector3.UnitX, 15, 2))
        .Append(TurnBy(bucket, Vector3.UnitX, 90, 2))
        .Append(TurnBy(arm, Vector3.UnitX, -15, 2))
        .Append(TurnBy(excavator, Vector3.UnitZ, -60, 5))
        .Append(TurnBy(bucket, Vector3.UnitX, -120, 2))
        .Append(TurnBy(bucket, Vector3.UnitX, 120, 2))
        .Append(TurnBy(excavator, Vector3.UnitZ, 60, 5));
}

/// <summary>
/// The garage door of the tax office. The door stands open while the city has shops that the collector cars can reach. The light beside it is
/// green while the door is open, and red otherwise.
/// </summary>
sealed class TaxOfficeDoor : Node, IMapObjectAnimator
{
    const float Seconds = 1;

    static readonly Quaternion Open = Turn.Degrees(-86, 0, 0);

    readonly Node3D _door, _greenLight, _redLight;
    readonly Vector3 _shutPlace, _openPlace;
    readonly Quaternion _shut;

    public TaxOfficeDoor(Node3D door, Node3D greenLight, Node3D redLight)
    {
        _door = door;
        _greenLight = greenLight;
        _redLight = redLight;
        _shut = door.LocalRotation;
        _shutPlace = door.LocalPosition;
        _openPlace = _shutPlace + Vector3.Transform(new(0, 2, 0.2f), _shut);
        Show(isFree: false);
    }

    public void Play() => Go(_shut * Open, _openPlace, Eases.OutQuad, Eases.InQuad, isFree: true);

    public void Stop() => Go(_shut, _shutPlace, Eases.InQuad, Eases.OutQuad, isFree: false);

    /// <summary>Moves the door. The light is red until the door has stopped.</summary>
    void Go(Quaternion rotation, Vector3 place, Ease turning, Ease moving, bool isFree)
    {
        Show(isFree: false);
        Stage?.Tweens.KillAll(this);
        if (Stage is not { } stage || _door.LocalPosition == place)
        {
            _door.LocalRotation = rotation;
            _door.LocalPosition = place;
            Show(isFree);
            return;
        }

        stage.Tweens.Sequence()
            .Append(stage.Tweens.To(() => _door.LocalRotation, turn => _door.LocalRotation = turn, rotation, Seconds).Eased(turning))
            .Join(stage.Tweens.To(() => _door.LocalPosition, to => _door.LocalPosition = to, place, Seconds).Eased(moving))
            .On(this).OnComplete(() => Show(isFree));
    }

    void Show(bool isFree)
    {
        _greenLight.Active = isFree;
        _redLight.Active = !isFree;
    }
}

/// <summary>
/// The pieces of a building that move in short scenes, such as a burger on the roof that hops. Each piece hangs on a node of its own, so that a
/// scene counts from where the piece rests.
/// </summary>
sealed class BuildingAnimation : Node, IBuildingAnimation
{
    readonly MeshNode[] _pieces;

    /// <param name="pieces">the piece of each scene; further scenes move the first piece</param>
    public BuildingAnimation(params MeshNode[] pieces)
    {
        _pieces = pieces;
        foreach (var piece in pieces)
        {
            piece.Shadow = Shadow.None;
            piece.MovesOften = true;
            var rest = new Node3D { LocalPosition = piece.LocalPosition, LocalRotation = piece.LocalRotation, LocalScale = piece.LocalScale };
            piece.Parent!.Add(rest).Add(piece);
            piece.LocalPosition = Vector3.Zero;
            piece.LocalRotation = Quaternion.Identity;
            piece.LocalScale = Vector3.One;
        }
    }

    public Node3D GetAnimatedTransform(int index) => _pieces[index < _pieces.Length ? index : 0];
}

/// <summary>Lets a policeman walk from point to point on the paths of the park, in a random order.</summary>
sealed class Patrol(Node3D policeman, Node3D[] points) : Node
{
    const float Pace = 1.3f; // in units a second

    static readonly int[][] Paths = [[1], [0, 2, 3], [1], [1, 4, 8], [3, 5, 7], [4, 6], [5], [4, 8, 9], [3, 7], [7, 10], [9, 11], [8, 10, 12], [11]];

    public static string[] Points { get; } = [.. Paths.Select((_, index) => $"point {index}")];

    protected override void Entered()
    {
        policeman.LocalPosition = points[0].LocalPosition;
        WalkOn(0);
    }

    void WalkOn(int from)
    {
        int[] paths = Paths[from];
        int to = paths[Stage!.Random.Next(paths.Length)];
        var way = points[to].LocalPosition - policeman.LocalPosition;
        if (Turn.TryAlong(way, out var rotation)) policeman.LocalRotation = rotation;
        Stage.Tweens.To(() => policeman.LocalPosition, place => policeman.LocalPosition = place, points[to].LocalPosition, way.Length() / Pace)
            .Eased(Eases.Linear).On(this).OnComplete(() => WalkOn(to));
    }
}
