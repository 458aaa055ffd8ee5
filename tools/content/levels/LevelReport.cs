using System.Linq;
using Lumbrel.Content.Play;

namespace Lumbrel.Content.Levels;

/// <summary>Plays levels, including unfinished ones, and writes a few lines about each.</summary>
internal static class LevelReport
{
    /// <summary>Returns true if no level has a fault.</summary>
    public static bool Print(Workshop workshop, string[] words, TextWriter to)
    {
        using var reader = new LevelReader(workshop.Authored);
        var unreadable = new HashSet<string>();
        foreach (var file in workshop.AuthoredIn(LevelReader.Levels).Where(IsChosen))
            foreach (var fault in reader.Check(file))
            {
                to.WriteLine($"{file.Name} {fault.Line}: {fault.Place}: {fault.Message}");
                unreadable.Add(file.Path);
            }

        bool isGood = unreadable.Count == 0;
        foreach (var fault in workshop.Prepare(new PlayStep(reader, file => IsChosen(file) && !unreadable.Contains(file.Path))))
        {
            to.WriteLine(fault);
            isGood = false;
        }
        var ruleTags = LevelStep.ReadRuleTags(workshop);
        foreach (var (file, trial) in PlayStep.Find(workshop))
        {
            to.WriteLine(FormattableString.Invariant($"{file.Name} {trial.Title,-18} won {trial.Plain.Won,3} % and {trial.OthersWon,3} %, slow {trial.Slow.Won,3} %, newcomer {trial.Newcomer.Won,3} %, without aiming {trial.WonWithoutAiming,3} % · {LevelJudge.Clock(trial.Seconds)} ({trial.Actions} actions) · idea {(trial.IdeaLasts is { } share ? share + " %" : "-"),4} · last two {(trial.Hunts.Length > 0 ? string.Join(", ", trial.Hunts.Select(hunt => FormattableString.Invariant($"{hunt.Shots:0.#}"))) : "-")}"));
            to.WriteLine(FormattableString.Invariant($"    first match {trial.Opening} · out of spins {trial.WithoutSpins} %, bought {trial.WithBoughtSpins} %, left {trial.WithSpinsLeft} % · score {trial.Score}, a spin brings {trial.ScoreOfSpin} · giving up beats {trial.Plain.BeatenByGivingUp} % and {trial.Slow.BeatenByGivingUp} %"));
            foreach (var fault in LevelStep.Find(reader.Read(file), file, ruleTags).Concat(LevelJudge.Find(trial).Select(fault => LevelStep.At(fault.Word, file, fault.Message))))
            {
                to.WriteLine($"    {fault.Place} ({fault.Line}): {fault.Message}");
                isGood = false;
            }
        }
        if (words.Length > 0)
            return isGood;
        LevelTrial[] trials = [.. PlayStep.Find(workshop).Select(level => level.Trial)];
        foreach (string line in LevelJudge.Summarize(trials))
            to.WriteLine(line);
        foreach (var (list, message) in LevelJudge.FindInSets(trials))
        {
            to.WriteLine($"    {list}: {message}");
            isGood = false;
        }
        return isGood;

        bool IsChosen(ContentFile file) => words.Length == 0 || words.Any(word => (file.Name + " " + LevelStep.TitleOf(file)).Contains(word, StringComparison.OrdinalIgnoreCase));
    }
}
