using System.Linq;
using System.Text;

namespace Lumbrel.Content.Tests;

public sealed class WorkshopTests : TrialTest
{
    private static readonly IStep[][] _steps = [[new Louder()], [new Together()]];

    [Test]
    public void MakesOnlyWhatChangedAndDeletesWhatHasNoSource()
    {
        _trial.Write("Words/a.txt", "one");
        _trial.Write("Words/b.txt", "two");
        Assert.That(MadeAnew(), Is.EqualTo(3));
        Assert.That(PackageText, Is.EqualTo(new[] { "All.txt=ONETWO", "Loud/a.txt=ONE", "Loud/b.txt=TWO" }));
        Assert.That(MadeAnew(), Is.Zero, "nothing changed");

        _trial.Write("Words/b.txt", "three");
        Assert.That(MadeAnew(), Is.EqualTo(2), "the file and what is made of all");

        _trial.Delete("Words/a.txt");
        MadeAnew();
        Assert.That(PackageText, Is.EqualTo(new[] { "All.txt=THREE", "Loud/b.txt=THREE" }));

        File.WriteAllText(Path.Combine(_trial.Package, "All.txt"), "spoilt");
        Assert.That(MadeAnew(), Is.Zero);
        Assert.That(PackageText[0], Is.EqualTo("All.txt=THREE"), "a file changed in the package is put right");
    }

    [TestCase("three")]
    [TestCase(null)]
    public void AFileSavedOrDeletedMeanwhileIsLeftForTheNextRun(string? saved)
    {
        _trial.Write("Words/a.txt", "one");
        MadeAnew();
        _trial.Write("Words/a.txt", "two");
        var meanwhile = new Meanwhile(() =>
        {
            if (saved is null)
                _trial.Delete("Words/a.txt");
            else
                _trial.Write("Words/a.txt", saved);
        });
        Assert.That(_trial.Run([meanwhile, .. _steps[0]], _steps[1]), Is.Empty);
        Assert.That(_trial.Outdated, Is.EqualTo("Words/a.txt"));
        Assert.That(PackageText, Is.EqualTo(new[] { "All.txt=ONE", "Loud/a.txt=ONE" }), "an old state never replaces a package");

        _trial.Write("Words/a.txt", "two");
        Assert.That(MadeAnew(), Is.Zero);
        Assert.That(PackageText, Is.EqualTo(new[] { "All.txt=TWO", "Loud/a.txt=TWO" }), "the cache has what was made of this text");
    }

    [Test]
    public void EmptiesTheFolderOfARunThatWasKilled()
    {
        string first, second;
        using (var run = new TemporaryFolder(_trial.Package))
        using (var other = new TemporaryFolder(_trial.Package))
        {
            (first, second) = (run.Location, other.Location);
            File.WriteAllText(Path.Combine(first, "left.txt"), "");
        }
        using var next = new TemporaryFolder(_trial.Package);
        Assert.That(next.Location, Is.EqualTo(first).And.Not.EqualTo(second));
        Assert.That(Directory.GetFiles(first), Is.Empty);
    }

    [Test]
    public void ShowsAllFaultsAndLeavesThePackage()
    {
        _trial.Write("Words/a.txt", "one");
        MadeAnew();
        _trial.Write("Words/a.txt", "bad");
        _trial.Write("Words/b.txt", "throws");
        _trial.Write("Words/c.txt", "bad");
        Assert.That(_trial.Run(_steps).Select(Trial.TextOf), Is.EqualTo(new[]
        {
            "Words/a.txt:1 word \"bad\" is no word, expected a good one",
            "Words/b.txt:0  InvalidOperationException: a library's text",
            "Words/c.txt:1 word \"bad\" is no word, expected a good one",
        }));
        Assert.That(PackageText, Is.EqualTo(new[] { "All.txt=ONE", "Loud/a.txt=ONE" }));
    }

    [Test]
    public void NamesTheInvalidFileThatAStepCannotPlanWith()
    {
        _trial.Write("Words/list.json", "{\n  \"words\": }");
        Assert.That(_trial.Run([new Listed()]).Select(Trial.TextOf), Is.EqualTo(new[] { "Words/list.json:2  isn't valid JSON: '}' is an invalid start of a value." }));
    }

    private int MadeAnew()
    {
        Assert.That(_trial.Run(_steps), Is.Empty);
        return _trial.MadeAnew;
    }

    private string[] PackageText => [.. Directory.GetFiles(_trial.Package, "*.txt", SearchOption.AllDirectories)
        .Select(file => Path.GetRelativePath(_trial.Package, file) + "=" + File.ReadAllText(file)).Order(StringComparer.Ordinal)];

    private sealed class Louder : IStep
    {
        public void Plan(Workshop workshop)
        {
            foreach (var word in workshop.AuthoredIn("Words/", ".txt"))
                workshop.Add(new Job(this, [word], made =>
                {
                    string text = word.ReadText();
                    if (text == "throws")
                        throw new InvalidOperationException("a library's text");
                    if (text == "bad")
                        made.Fault(word, 1, "word", "\"bad\" is no word, expected a good one");
                    made.Ship($"Loud/{word.Name}.txt", Encoding.UTF8.GetBytes(text.ToUpperInvariant()));
                }));
        }
    }

    private sealed class Together : IStep
    {
        public void Plan(Workshop workshop)
        {
            ContentFile[] words = [.. workshop.MadeIn("Loud/")];
            workshop.Add(new Job(this, words, made => made.Ship("All.txt", Encoding.UTF8.GetBytes(string.Concat(words.Select(word => word.ReadText()))))));
        }
    }

    /// <summary>Does something after the files were listed and before they are used.</summary>
    private sealed class Meanwhile(Action act) : IStep
    {
        public void Plan(Workshop workshop) => act();
    }

    /// <summary>Plans its work from a file, as the fonts do.</summary>
    private sealed class Listed : IStep
    {
        public void Plan(Workshop workshop) => workshop.Authored[0].ReadJson().Dispose();
    }
}
