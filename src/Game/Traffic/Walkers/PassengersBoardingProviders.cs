namespace Ostrevia.Game;

/// <summary>
/// Lets the first lesson choose which figure leads a row of passengers. In this lesson, the player follows a citizen to the bus stop, and
/// should then see the same figure board the bus.
/// </summary>
public interface IPassengersBoardingSystemTutorialProvider
{
    bool Active { get; }

    void Enable();
    void Disable();

    /// <param name="id">the id of the figure: one of <see cref="GameConst.WalkerIds"/></param>
    void SetupFirstWalker(int id);

    /// <summary>Returns the figures for a row of walkers. While the provider is active, the chosen figure comes first.</summary>
    List<int> ModifyWalkers(List<int> walkers);
}

public sealed class PassengersBoardingSystemTutorialProvider : IPassengersBoardingSystemTutorialProvider
{
    int _firstWalkerId = GameConst.WalkerIds[0];

    public bool Active { get; private set; }

    public void Enable() => Active = true;
    public void Disable() => Active = false;
    public void SetupFirstWalker(int id) => _firstWalkerId = id;

    public List<int> ModifyWalkers(List<int> walkers)
    {
        if (Active && walkers.Count > 0) walkers[0] = _firstWalkerId;
        return walkers;
    }
}

/// <summary>Counts the passengers at a bus station who have not boarded yet. Nothing in the game uses this interface.</summary>
public interface IPassengersBoardingProvider
{
    int PassengersAmount { get; }

    /// <summary>Raised when the last passenger has boarded.</summary>
    event Action<IPassengersBoardingProvider> OnBoardingFinishedAction;

    MapObject BusStation { get; }
    void Add(int amount);
    void Remove(int amount);
}

/// <summary>Nothing in the game uses this class at present.</summary>
public sealed class PassengersBoardingProvider(MapObject busStation) : IPassengersBoardingProvider
{
    public event Action<IPassengersBoardingProvider>? OnBoardingFinishedAction;

    public int PassengersAmount { get; private set; }
    public MapObject BusStation => busStation;

    public void Add(int amount) => PassengersAmount += amount;

    public void Remove(int amount)
    {
        PassengersAmount -= amount;
        if (PassengersAmount == 0) OnBoardingFinishedAction.CallEach(this);
    }
}
