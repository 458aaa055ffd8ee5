namespace Zorlane.Host;

/// <summary>Suggests the known name that is most similar to a misspelt one.</summary>
internal static class Spelling
{
    /// <summary>Returns a text such as ", is "Picture" meant?", or "" if no name is similar.</summary>
    public static string Suggest(string written, IEnumerable<string> known)
    {
        string? nearest = null;
        int least = Math.Max(2, written.Length / 4) + 1;
        foreach (string name in known)
        {
            if (Math.Abs(name.Length - written.Length) >= least)
                continue;
            int distance = Measure(written, name);
            if (distance >= least)
                continue;
            least = distance;
            nearest = name;
        }
        return nearest is null ? "" : $", is \"{nearest}\" meant?";
    }

    /// <summary>Returns the number of letters to insert, delete or replace. Case is ignored.</summary>
    private static int Measure(string a, string b)
    {
        var row = b.Length < 256 ? stackalloc int[b.Length + 1] : new int[b.Length + 1];
        for (int j = 0; j <= b.Length; j++)
            row[j] = j;
        for (int i = 1; i <= a.Length; i++)
        {
            int before = row[0];
            row[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                int exchanged = before + (char.ToUpperInvariant(a[i - 1]) == char.ToUpperInvariant(b[j - 1]) ? 0 : 1);
                before = row[j];
                row[j] = Math.Min(exchanged, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[b.Length];
    }
}
