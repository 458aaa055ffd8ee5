/*
 * Tells nodes apart by kind; true and false share Bool.
 */
namespace Zorlane.Engine.Config;

public enum ZoJsonKind
{
    Object,
    Array,
    String,
    Number,
    Bool,
    Null,
}
