/*
 * Expands a documentation text by handing the content of an inject tag pair to a public static
 * method, looked up by name on the caller's type, and putting the returned string in its place.
 * Inject validates its arguments and repeats ReplaceInjectTag until that returns false or the
 * limit is reached.
 */
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>
/// A documentation text in which a public static method of the class fills the parts between <c>&lt;inject&gt;</c> tags.
/// </summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Field)]
public sealed class InjectDocumentationAttribute(string injectDelegateMethodName) : Attribute
{
    private const string OpeningTag = "<inject>";
    private const string ClosingTag = "</inject>";

    /// <summary>Prevents an endless loop if the method writes such tags itself.</summary>
    private const int MaxReplacements = 1001;

    public string InjectDelegateMethodName { get; } = injectDelegateMethodName;

    public string Inject(Type callerType, string text)
    {
        if (callerType is null)
            throw new ArgumentException("Invalid param:  callerType == null");
        if (text is null)
            throw new ArgumentException("Invalid param:  text == null");
        if (string.IsNullOrEmpty(InjectDelegateMethodName))
            throw new InvalidOperationException("Missing InjectDelegateMethodName on InjectDocumentation attribute in class " + callerType.FullName);

        // Each pass starts from the beginning of the changed text, so tags that the method
        // returned are expanded too.
        for (int i = 0; i < MaxReplacements; i++)
        {
            if (!ReplaceInjectTag(ref text, callerType))
                return text;
        }
        ZoDebug.LogError("Infinite loop error with InjectDocumentationAttribute.");
        return text;
    }

    /// <summary>
    /// Returns false both when no opening tag is left and when one isn't closed; the text then
    /// stays as it is.
    /// </summary>
    public bool ReplaceInjectTag(ref string text, Type callerType)
    {
        int start = text.IndexOf(OpeningTag, StringComparison.Ordinal);
        if (start < 0)
            return false;
        int end = text.IndexOf(ClosingTag, start, StringComparison.Ordinal);
        if (end < 0)
        {
            ZoDebug.LogError("Missing closing {0} tag in class {1}", ClosingTag, callerType.FullName);
            return false;
        }

        string inner = text[(start + OpeningTag.Length)..end];
        object? written = ZoReflectionUtils.InvokePublicStaticMethod(callerType, InjectDelegateMethodName, inner);
        // Replaces every identical pair at once, so equal contents cost one call. A result that
        // isn't a string counts as empty and removes the pair.
        text = text.Replace(OpeningTag + inner + ClosingTag, written as string ?? "", StringComparison.Ordinal);
        return true;
    }
}
