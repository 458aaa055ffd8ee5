/*
 * Gives the server's answers a common set of error fields and decides whether an answer counts as
 * failed. Subclasses call TryDecodeBody to fill the fields from the JSON. IsError then combines
 * the reported errors with the validity of the data, and ErrorString and ToString describe them.
 * An answer can also be made without a server by passing an error to the constructor, as
 * LoginGameServer does.
 */
using System.Globalization;
using System.Text;
using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

/// <summary>An answer of the game-state server. Unreadable or incomplete answers are treated as errors.</summary>
public abstract class LuGsResponseData : ZoClientConfigFile
{
    public const string ServerErrorInternalError = "Internal_Error";
    public const string ServerErrorInvalidSession = "Invalid session key";
    public const string RaveErrorInvalidToken = "The token is not valid";

    public readonly ZoString error = new(ZoValidityChecks.Optional);
    public readonly ZoString errorDetails = new(ZoValidityChecks.Optional);
    public readonly ZoInt errorCode = new(ZoValidityChecks.Optional);
    public readonly ZoString errorMessage = new(ZoValidityChecks.Optional);
    public readonly ZoInt code = new(ZoValidityChecks.Optional);
    public readonly ZoString message = new(ZoValidityChecks.Optional);
    public readonly ZoJsonDictionary details = new(ZoValidityChecks.Optional);

    /// <summary>
    /// True until a text is decoded, so an answer made in code isn't taken for an unreadable one.
    /// JSON that isn't an object, such as [1], sets it to false.
    /// </summary>
    private bool _isDecodable = true;

    protected LuGsResponseData(string key, string? error) : base(key, ClientConfigFolderName)
    {
        if (error is not null)
            this.error.Value = error;
    }

    public enum GameServerErrorCode { InvalidSessionKey = 10 }

    /// <summary>
    /// One sign is enough. The fields message, code, details and errorDetails don't make an answer
    /// an error by themselves. Invalid data does, so IsError can be true while ErrorString is null.
    /// </summary>
    public bool IsError => !string.IsNullOrEmpty(error.Value) || GetErrorMessage() is not null || GetErrorCode() != 0 || !IsDataValid;

    public bool IsDataValid
    {
        get
        {
            // Validates on each read, because fields can still change after decoding.
            Validate(ZoValidationMode.Silent, force: true);
            return _isDecodable && DecodeException is null && IsValid();
        }
    }

    public string? ErrorString
    {
        get
        {
            // The order is error, errorMessage, message and then the code. A code of 10 alone
            // gives "errorCode=InvalidSessionKey", and an unknown 11 gives "errorCode=11".
            if (!string.IsNullOrEmpty(error.Value))
                return error.Value;
            return GetErrorMessage() ?? GetMessage() ?? (GetErrorCode() != 0 ? "errorCode=" + DescribeCode() : null);
        }
    }

    public string? GetErrorMessage() => Filled(errorMessage);

    public string? GetMessage() => Filled(message);

    /// <summary>
    /// A missing code and a code of 0 both mean that there is no error.
    /// </summary>
    public int GetErrorCode() => errorCode.IsNullOrUndefined ? 0 : errorCode.Value;

    public override string ToString()
    {
        if (!IsError)
            return "";
        var text = new StringBuilder("Error:");
        void Add(string name, string? value)
        {
            if (!string.IsNullOrEmpty(value))
                text.Append(' ').Append(name).Append('=').Append(value).Append('\n');
        }
        Add("error", error.Value);
        Add("errorDetails", errorDetails.Value);
        Add("errorCode", GetErrorCode() == 0 ? null : DescribeCode());
        Add("errorMessage", GetErrorMessage());
        Add("message", GetMessage());
        Add("details", details.Count == 0 ? null : details.Encode(ZoValueSource.Any)?.ToText(3));
        return text.ToString();
    }

    /// <summary>Decodes the JSON of an answer. A server may send anything.</summary>
    internal void DecodeText(string json) => _isDecodable = DecodeJson(json, ZoValueSource.Downloaded) is ZoJsonObject;

    /// <summary>Returns false if the answer has no body.</summary>
    private protected bool TryDecodeBody(ZoServerHttpResponse response)
    {
        if (response.DataAsString is not { Length: > 0 } body)
            return false;
        DecodeText(body);
        // True says only that there was a body. Whether it could be read shows in IsDataValid.
        return true;
    }

    private string DescribeCode() =>
        Enum.IsDefined((GameServerErrorCode)GetErrorCode()) ? ((GameServerErrorCode)GetErrorCode()).ToString() : GetErrorCode().ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Turns empty texts into null, so that callers can chain the alternatives with ??.
    /// </summary>
    private static string? Filled(ZoString text) => text.IsNullOrUndefined || string.IsNullOrEmpty(text.Value) ? null : text.Value;
}
