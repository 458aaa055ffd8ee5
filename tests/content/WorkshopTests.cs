using System.Linq;
using System.Text;

namespace Lumbrel.Content.Tests;

public sealed class WorkshopTests
{
    private readonly string _folder = Directory.CreateTempSubdirectory("workshop").FullName;

    [TearDown]
    public void RemoveFolder() => Directory.Delete(_folder, recursive: true);

    [Test]
    public void MakesOnlyWhatChangedAndDeletesWhatHasNoSource()
    {
        Write("Words/a.txt", "one");
        Write("Words/b.txt", "two");
        Assert.That(Run().MadeAnew, Is.EqualTo(3));
        Assert.That(PackageText, Is.EqualTo("Loud/a.txt=ONE All.txt=ONETWO Loud/b.txt=TWO".Split(' ').Order()));

        Assert.That(Run().MadeAnew, Is.Zero, "nothing changed");

        Write("Words/b.txt", "three");
        Assert.That(Run().MadeAnew, Is.EqualTo(2), "the file and what is made of all");

        File.Delete(Path.Combine(_folder, "Assets/Words/a.txt"));
        Run();
        Assert.That(PackageText, Is.EqualTo(new[] { "All.txt=THREE", "Loud/b.txt=THREE" }));

        File.WriteAllText(Path.Combine(_folder, "package/All.txt"), "spoilt");
        Assert.That(Run().MadeAnew, Is.Zero);
        Assert.That(PackageText[0], Is.EqualTo("All.txt=THREE"), "a file changed in the package is put right");
    }

    [Test]
    public void ShowsAllFaultsAndLeavesThePackage()
    {
        Write("Words/a.txt", "one");
        Run();
        Write("Words/a.txt", "bad");
        Write("Words/b.txt", "throws");
        Write("Words/c.txt", "bad");
        var workshop = NewWorkshop();
        var faults = workshop.Run([new Louder()], [new Together()]);
        Assert.That(faults.Select(fault => $"{fault.File}:{fault.Line} {fault.Place} {fault.Message}"), Is.EqualTo(new[]
        {
            "Words/a.txt:1 word \"bad\" is no word, expected a good one",
            "Words/b.txt:0  InvalidOperationException: a library's text",
            "Words/c.txt:1 word \"bad\" is no word, expected a good one",
        }));
        Assert.That(PackageText, Is.EqualTo(new[] { "All.txt=ONE", "Loud/a.txt=ONE" }));
    }

    private Workshop NewWorkshop() => new(Path.Combine(_folder, "Assets"), Path.Combine(_folder, "package"), Path.Combine(_folder, "cache"));

    private Workshop Run()
    {
        var workshop = NewWorkshop();
        Assert.That(workshop.Run([new Louder()], [new Together()]), Is.Empty);
        return workshop;
    }

    private string[] PackageText => [.. Directory.GetFiles(Path.Combine(_folder, "package"), "*.txt", SearchOption.AllDirectories)
        .Select(file => Path.GetRelativePath(Path.Combine(_folder, "package"), file) + "=" + File.ReadAllText(file)).Order()];

    private void Write(string path, string text)
    {
        string file = Path.Combine(_folder, "Assets", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    private sealed class Louder : IStep
    {
        public void Plan(Workshop workshop)
        {
            foreach (ContentFile word in workshop.AuthoredIn("Words/", ".txt"))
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
}
