namespace Zorlane.Host;

public enum SystemLanguage { Afrikaans = 0, English = 10, Hungarian = 18, Vietnamese = 39, ChineseSimplified, ChineseTraditional, Unknown }
