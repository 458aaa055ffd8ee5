namespace Zorlane.Host;

public sealed record ContentFault(string File, int Line, string Place, string Message);
