namespace Ostrevia.Game;

/// <summary>Writes the first source files of a new tutorial: one for each step, and one that lists them.</summary>
/// <param name="version">a number that becomes a part of all names; empty for a tutorial with only one version</param>
public sealed class TutorialStepGenerator(string folder, string tutorialName, string version, IReadOnlyList<string> steps)
{
    string Prefix => version == "" ? "" : $"V{version}_";
    string TutorialClass => version == "" ? tutorialName : $"{tutorialName}V{version}";

    /// <summary>Writes the files, and returns a line for each. An existing file is kept, since it may be a finished step.</summary>
    public List<string> Generate() =>
        [.. steps.Select(step => Write(ClassOf(step), GetStepBlankCode(step))), Write(TutorialClass, GetBaseFileBlankCode())];

    string ClassOf(string step) => $"{Prefix}TS_{step}";

    string Write(string className, string code)
    {
        if (!className.All(letter => char.IsAsciiLetterOrDigit(letter) || letter is '_')) return $"{className} is no name for a class.";
        string path = Path.Combine(folder, $"{className}.cs");
        if (File.Exists(path)) return $"{path} is kept as it is.";
        File.WriteAllText(path, $"namespace Ostrevia.Game;\n\n{code}\n");
        return $"{path} is written.";
    }

    string GetStepBlankCode(string step) => $$"""
        sealed class {{ClassOf(step)}}(ServiceContainer service) : BaseTutorialStep(service, "{{Prefix.ToLowerInvariant()}}{{step}}")
        {
            protected override void Exec() => base.Exec();

            protected override void DoUpdate() => base.DoUpdate();

            protected override void Click() => base.Click();
        }
        """;

    string GetBaseFileBlankCode() => $$"""
        public sealed class {{TutorialClass}}(ServiceContainer service) : BaseTutorial(type: default, name: "",
        [
        {{string.Join('\n', steps.Select(step => $"    new {ClassOf(step)}(service),"))}}
        ])
        {
            public override void SaveDataOnFinishTutorial(ProfileIdV1 profile) { }
        }
        """;
}
