/*
 * Fills a stage with a city whose layout follows from running numbers and a fixed seed for the
 * woods. The order in the constructor matters: BuildStreets marks its tiles in _taken before
 * BuildHouses fills the gaps, and _homes has to be full before the camera is centred and the
 * plates are spread over the houses. After that the city keeps itself busy, as each Traveller
 * moves on with every update and each Plate follows its house once the camera is settled.
 */
using System.Numerics;
using Ostrevia.Art;

namespace Ostrevia.Benchmarks;

/// <summary>
/// What a player has after months: streets full of buildings with woods around, traffic, people, a plate over every
/// other house and a full interface.
/// </summary>
sealed class BusyCity
{
    /// <summary>
    /// Both sides are a multiple of the block plus one, 7 * 6 + 1 and 8 * 5 + 1, so that a street
    /// closes the city on every side. Between the streets lie blocks of 5 x 4 free tiles.
    /// </summary>
    const int Columns = 43, Rows = 41, BlockWidth = 6, BlockDepth = 5;
    const int MostBuildings = 400, MostTrees = 6000, Vehicles = 100, Walkers = 200, Plates = 80;
    const float Tile = 6;

    /// <summary>One level of each building, and cottages between them.</summary>
    static readonly int[] Entities =
    [
        5305, 5308, 5311, 5314, 5317, 5320, 5402, 5405, 5408, 5411, 5414, 5417, 5420, 119, 226, 5451, 5452, 5453, 5454, 5455, 5456,
        5502, 5504, 5506, 5508, 5510, 5523, 5526, 5529, 5542, 5545, 5547, 5549, 5551, 64, 5561, 5562, 5563, 5564, 5565, 5566, 5567, 5568,
        5569, 5570, 2373, 5575, 2643, 2652, 2653, 2654, 2655, 2656, 2657,
    ];

    const int Cottage = 5302;

    static readonly TextStyle Value = new(28) { Colour = Colour.White };

    /// <summary>
    /// True where a road or a building covers the tile. Streets and houses share it, and nothing is
    /// freed again.
    /// </summary>
    readonly bool[,] _taken = new bool[Columns, Rows];
    readonly List<Node3D> _homes = [];

    public BusyCity(Stage stage)
    {
        Models.Prepare(Entities.Append(Cottage).Select(entity => $"p{entity}"));
        var ground = new Rect(0, 0, Columns * Tile, Rows * Tile);
        World = stage.Root.Add(new World { Land = ground });
        World.Add(new Landscape(ground.Grow(252)));

        BuildStreets();
        BuildHouses();
        PlantWoods(ground);
        // Looks at the average position of all homes. This needs at least one home.
        World.Camera.Pivot = _homes.Aggregate(Vector3.Zero, (sum, home) => sum + home.Position) / Buildings;
        World.Camera.Distance = 120;
        // Vehicles take two models by turns and keep 0.86 from the middle of the road. Walkers
        // take three models and keep 2.4, still inside the half tile of 3.
        for (int i = 0; i < Vehicles; i++) World.Add(new Traveller(Models.For(160 + i % 2, i), i, 8, 0.86f));
        for (int i = 0; i < Walkers; i++) World.Add(new Traveller(Models.For(2414 + i % 3, i), i, 1, 2.4f));

        Interface = stage.Root.Add(new RootCanvas());
        // Spreads the plates evenly over the list of homes. With 400 homes they get numbers 0, 5,
        // 10 and so on up to 395.
        for (int i = 0; i < Plates; i++) Interface.Add(new Plate(World.Camera, _homes[i * _homes.Count / Plates], i));
        for (int i = 0; i < 12; i++) Interface.Add(Counter(i));
    }

    public World World { get; }
    public RootCanvas Interface { get; }
    public int Roads { get; private set; }
    public int Buildings => _homes.Count;
    /// <summary>
    /// The cottage is not in the list, so it is added here.
    /// </summary>
    public int Kinds => Entities.Length + 1;
    public int Trees { get; private set; }

    void BuildStreets()
    {
        for (int x = 0; x < Columns; x++)
        {
            for (int y = 0; y < Rows; y++)
            {
                // Tile (6, 5) lies on both kinds of street and becomes a crossroad, (6, 3) gets a
                // straight piece, and (7, 5) the same piece turned by 90 degrees.
                bool north = x % BlockWidth == 0, east = y % BlockDepth == 0;
                if (!north && !east) continue;
                _taken[x, y] = true;
                Roads++;
                Place(Models.Build(north && east ? "RoadCrossroad" : "RoadPass"), x, y, north ? 0 : 90);
            }
        }
    }

    void BuildHouses()
    {
        int next = 0;
        for (int y = 0; y < Rows && Buildings < MostBuildings; y++)
        {
            for (int x = 0; x < Columns && Buildings < MostBuildings; x++)
            {
                if (_taken[x, y]) continue;
                // Even numbers are cottages. Odd ones walk through the list: 1 takes the first
                // entity, 3 the second, and after the last it starts again.
                int entity = next % 2 == 0 ? Cottage : Entities[next / 2 % Entities.Length];
                var house = Models.For(entity, next);
                // Where the chosen building doesn't fit, a cottage takes its place. The variable
                // is replaced too, so that _homes gets the cottage and not the model that was
                // turned down.
                if (!TryPlace(house, x, y)) TryPlace(house = Models.For(Cottage, next), x, y);
                _homes.Add(house);
                next++;
            }
        }
    }

    /// <summary>A building covers the tiles below its collider.</summary>
    bool TryPlace(ModelNode house, int x, int y)
    {
        var cover = house.Find<Collider>()!;
        int width = (int)MathF.Round(cover.Size.X / Tile), depth = (int)MathF.Round(cover.Size.Z / Tile);
        // Checks all tiles before the first is marked, so a refused building leaves no trace in
        // _taken. With a width of 2, i = 5 means column 1 and row 2.
        for (int i = 0; i < width * depth; i++)
            if (x + i % width >= Columns || y + i / width >= Rows || _taken[x + i % width, y + i / width]) return false;

        for (int i = 0; i < width * depth; i++) _taken[x + i % width, y + i / width] = true;
        Place(house, x, y, 0);
        // Place has put the node on the middle of the corner tile. This moves it to the middle of
        // all covered tiles, by 3 for a width of 2, and evens out a collider that is not centred
        // on its model.
        house.LocalPosition += new Vector3((width - 1) * Tile / 2 - cover.Centre.X, 0, (depth - 1) * Tile / 2 - cover.Centre.Z);
        return true;
    }

    void PlantWoods(Rect ground)
    {
        var forest = World.Add(new Forest(Art.Trees.Pines, Art.Trees.Rounds, Art.Trees.Poplars, Art.Trees.Bushes));
        // Trees may stand only in the border of 42 around the city. The condition also ends the
        // planting, as it refuses every place once the forest has reached its limit.
        forest.Plant(1, ground.Grow(42), place => !ground.Contains(place) && forest.Count < MostTrees);
        Trees = forest.Count;
    }

    void Place(Node3D node, int x, int y, float yaw)
    {
        World.Add(node);
        (node.LocalPosition, node.LocalRotation) = (new((x + 0.5f) * Tile, 0, (y + 0.5f) * Tile), Turn.Yaw(yaw));
    }

    /// <summary>
    /// Puts six counters in a row. Number 7 is the second in the second row, at (264, -114).
    /// </summary>
    static View Counter(int number) => new Image(Backgrounds.Plate())
    {
        At = Corner.TopLeft, Position = new(24 + number % 6 * 240, -24 - number / 6 * 90), Size = new(220, 72), KeepsProportions = false,
    }.With(new Label($"{number * 1234}", Value) { At = Corner.Middle });

    /// <summary>Drives or walks up and down a street.</summary>
    sealed class Traveller : Node3D, IUpdated
    {
        readonly float _speed;
        /// <summary>
        /// The place along the street, from 0 up to but not including 246, the length of the city.
        /// </summary>
        float _way;

        public Traveller(Node3D body, int number, float speed, float side)
        {
            Add(body);
            (_speed, _way) = (speed, number * 37 % (Rows * Tile));
            // Uses the first seven of the streets that run along Z. Number 8 drives in the second
            // one, whose middle is at X = 39.
            LocalPosition = new((number % 7 * BlockWidth + 0.5f) * Tile + side, 0.05f, _way);
        }

        public void Update(FrameTime time)
        {
            // The remainder brings a traveller that leaves the city back to the start of its
            // street.
            _way = (_way + _speed * time.Delta) % (Rows * Tile);
            LocalPosition = LocalPosition with { Z = _way };
        }
    }

    /// <summary>Floats over a building.</summary>
    sealed class Plate : Image
    {
        readonly Camera _camera;
        readonly Node3D _house;

        public Plate(Camera camera, Node3D house, int number) : base(Backgrounds.Plate())
        {
            (_camera, _house) = (camera, house);
            At = Corner.BottomLeft;
            Size = new(120, 56);
            KeepsProportions = false;
            Add(new Label($"{number}", Value) { At = Corner.Middle });
        }

        protected override void SwitchedOn()
        {
            base.SwitchedOn();
            // Following after the camera has moved keeps the plate from lagging a frame behind its
            // house.
            Stage!.AfterCamera.Add(Follow);
        }

        protected override void SwitchedOff()
        {
            // Has to undo the step in SwitchedOn, or the stage would go on moving a plate that is
            // switched off.
            Stage!.AfterCamera.Remove(Follow);
            base.SwitchedOff();
        }

        void Follow(FrameTime time)
        {
            // While the point can't be shown on the screen, the plate keeps its last position.
            if (_camera.TryGetScreen(_house.Position + new Vector3(0, 7, 0), out var point)) Position = point;
        }
    }
}

static class Views
{
    /// <summary>Adds a child and goes on with the parent.</summary>
    public static View With(this View parent, View child)
    {
        parent.Add(child);
        return parent;
    }
}
