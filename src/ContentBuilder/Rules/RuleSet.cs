namespace Ostrevia.ContentBuilder;

/// <summary>Checks the content by the rules of one subject, such as vehicles or events.</summary>
public abstract class RuleSet(Content content, World world, Reach reach)
{
    protected World World { get; } = world;
    protected Reach Reach { get; } = reach;

    public abstract void Check();

    public static void CheckAll(Content content)
    {
        try
        {
            CheckAll(content, new World(content.Database.ToJson()));
        }
        catch (InvalidDataException refused)
        {
            content.Problems.Add(new("content/database", 0), $"the game cannot load this: {refused.Message}");
        }
    }

    static void CheckAll(Content content, World world)
    {
        var reach = new Reach(world);
        RuleSet[] rules =
        [
            new TagRules(content, world, reach),
            new CodeRules(content, world, reach),
            new BuildingRules(content, world, reach),
            new VehicleRules(content, world, reach),
            new WorkRules(content, world, reach),
            new ReachRules(content, world, reach),
            new ProgressRules(content, world, reach),
            new TaskRules(content, world, reach),
            new ShopRules(content, world, reach),
            new FirstSessionRules(content, world, reach),
            new WindowRules(content, world, reach),
            new OfferRules(content, world, reach),
            new EventRules(content, world, reach),
            new CalendarRules(content, world, reach),
            new DocumentRules(content, world, reach),
        ];

        // Later sets rely on what earlier ones have checked. So no further set runs once there are problems.
        foreach (var rule in rules.TakeWhile(_ => !content.Problems.Any)) rule.Check();
        if (!content.Problems.Any) content.PlanCities();
    }

    /// <summary>
    /// Reports a problem with an entity unless a condition holds. If a record is named, the message leads to the line of that record.
    /// </summary>
    protected bool Require(bool holds, Entity entity, string reason, BehaviorsType record = BehaviorsType.None)
    {
        if (!holds) Refuse(entity, reason, record);
        return holds;
    }

    protected void Refuse(Entity entity, string reason, BehaviorsType record = BehaviorsType.None)
    {
        var thing = content.Database.Find(entity.Id)!;
        var line = thing.Source[record.ToString()] ?? (record is BehaviorsType.AccessibilityConditions ? thing.Source["opens"] : null);
        content.Problems.Add(line?.Place ?? thing.Place, $"{thing.Key}: {reason}");
    }

    /// <summary>Reports a problem that belongs to no line of the content.</summary>
    protected void Complain(string reason) => content.Problems.Add(new("content/database", 0), reason);

    /// <summary>Returns the name of an entity in the content, or "nothing" for null.</summary>
    protected string Key(Entity? entity) => entity is null ? "nothing" : content.Database.Find(entity.Id)!.Key;

    protected string Keys(IEnumerable<Entity?> entities) => string.Join(", ", entities.Select(Key));
}
