using System.Globalization;

namespace Zorlane.Host.Tests;

public sealed class FactsTests
{
    [TestCase("en-US", SystemLanguage.English)]
    [TestCase("de-AT", SystemLanguage.German)]
    [TestCase("nb-NO", SystemLanguage.Norwegian)]
    [TestCase("zh-TW", SystemLanguage.ChineseTraditional)]
    [TestCase("zh-CN", SystemLanguage.ChineseSimplified)]
    [TestCase("sw-KE", SystemLanguage.Unknown)]
    [TestCase("", SystemLanguage.Unknown)]
    public void TheSystemsLanguageHasAName(string culture, SystemLanguage expected) =>
        Assert.That(Facts.FindLanguage(CultureInfo.GetCultureInfo(culture)), Is.EqualTo(expected));
}
