/*
 * Restores a saved city of two buildings and records how many exist each time production starts.
 * The test builds its own factory, object system and saver from the services of an empty TestCity,
 * and hands all three the same Production in place of the real components. Its AutoStart raises
 * Started, and the handler notes the number of buildings at that moment.
 */
using static Ostrevia.Game.Tests.TestCity;

namespace Ostrevia.Game.Tests;

public sealed class ProductionStartTests
{
    [Fact]
    public void NoBuildingProducesBeforeTheWholeCityIsRestored()
    {
        using var city = new TestCity();
        var saved = new MapStorageV1 { Buildings = [Placed(1, Flats, 1, 1), Placed(2, Cottage, 5, 5)] };
        var production = new Production();
        var factory = city.Services.New<KeyObjectFactory>(city.Services.Get<IMainScene>().World, production);
        var objects = city.Services.New<MapObjectSystem>(factory, production, saved);
        var standingAtStart = new List<int>();
        production.Started += () => standingAtStart.Add(objects.Buildings.Count);

        city.Stage.RunUntilDone(city.Services.New<MapSaver>(saved, objects, production).Deserialize);

        // Two entries mean one start for each building, and both must see 2. If production started
        // as soon as each building was restored, the first entry would be 1.
        Assert.Equal([2, 2], standingAtStart);
    }

    /// <summary>Stands in for the only component of every building.</summary>
    sealed class Production : IComponentsService, IGenerationComponent
    {
        public event Action? Started;
        public event Action<MapObject> OnConstractionComplete { add { } remove { } }
        public event Action OnPassengersLimitReached { add { } remove { } }

        public void AutoStart() => Started?.Invoke();
        /// <summary>
        /// Answers with itself for any type it implements and with null for others, so whoever asks
        /// for a generation component gets this one.
        /// </summary>
        public T? GetComponent<T>(KeyObject keyObject) where T : class => this as T;
        public List<T> GetComponents<T>(KeyObject keyObject) where T : class => this is T component ? [component] : [];
        public void CancelContract() { }
        public bool HasActiveComponent<T>(KeyObject keyObject) where T : class, IComponent => false;
        /// <summary>
        /// Throws so that a test which comes to depend on this call fails loudly instead of working
        /// with a made-up component.
        /// </summary>
        public bool TryGetActiveComponent<T>(KeyObject keyObject, out T component) where T : class, IComponent => throw new NotSupportedException();
        public IReadOnlyList<IComponent> GetComponents(KeyObject keyObject) => [];
        public List<T> GetComponents<T>(int entityId) where T : class => [];
        public List<T> GetAllComponentsOfType<T>() where T : class => [];
        public void CreateCityComponents(KeyObject keyObject) { }
        public void CreateAirportComponents(KeyObject keyObject) { }
        public void RemoveAllComponents(KeyObject keyObject) { }
    }
}
