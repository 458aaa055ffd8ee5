using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A named, weighted list of gem groups from which a level's new gems are drawn.</summary>
public sealed class LuGemMix
{
    private static readonly LuGemFilter _wildFilter = LuGemFilter.RequireTag(LuGemPiece.Tag.Wild);

    private List<GemMixElement> _elements = [];

    public string Name { get; set; } = "";

    /// <summary>Whether the mix is in use; level events change it.</summary>
    public bool Active { get; set; } = true;

    /// <summary>Whether the board may shuffle the order in which it fills its squares from this mix.</summary>
    public bool CanShuffle { get; set; } = true;

    public static LuGemMix MakeFromConfig(string key, LuConfigGemMix configMix, float multiplyWilds)
    {
        var mix = new LuGemMix { Name = key, Active = configMix.Active, CanShuffle = configMix.CanShuffle };
        foreach (var element in configMix.MixElements)
        {
            if (LuGemGroup.MakeFromConfig(element.GemGroup) is { Pieces.Count: > 0 } gem)
                mix.AddMixElement(gem, _wildFilter.Matches(gem) ? element.Weight * multiplyWilds : element.Weight);
        }
        return mix;
    }

    public void AddMixElement(LuGemGroup gem, float weight)
    {
        ZoAssert.AssertIsNotNull(gem);
        ZoAssert.AssertIsTrue(weight >= 0f);
        _elements.Add(new GemMixElement(MathF.Max(weight, 0f), gem, _wildFilter.Matches(gem)));
    }

    public int GetElementCount() => _elements.Count;

    public LuGemGroup GetGemForElement(int elementNumber) => _elements[elementNumber].Gem;

    public float GetWeightForElement(int elementNumber) => _elements[elementNumber].Weight;

    public void ClearMixElements() => _elements.Clear();

    /// <summary>The element's weight divided by the sum of all weights.</summary>
    public float GetFractionalWeight(int index)
    {
        float total = 0f;
        foreach (var element in _elements)
            total += element.Weight;
        return total > 0f ? _elements[index].Weight / total : 0f;
    }

    /// <summary>
    /// Draws a template by weight. The weight of wilds is multiplied by the bias. Returns null when there is nothing to draw.
    /// </summary>
    public LuGemGroup? SampleMix(ZoRandomGenerator generator, float wildBias)
    {
        float total = 0f;
        foreach (var element in _elements)
            total += element.GetWeight(wildBias);
        if (total <= 0f)
            return null;

        float draw = generator.Range(0f, total);
        foreach (var element in _elements)
        {
            float weight = element.GetWeight(wildBias);
            if (draw <= weight)
                return element.Gem;
            draw -= weight;
        }
        return null;
    }

    /// <summary>Copies the mix for a look-ahead game; the elements are shared.</summary>
    public LuGemMix MakeCopyForAI(Dictionary<object, object> originalsAndCopies)
    {
        if (originalsAndCopies.TryGetValue(this, out object? known))
            return (LuGemMix)known;
        var copy = new LuGemMix { Name = Name, Active = Active, CanShuffle = CanShuffle, _elements = _elements };
        originalsAndCopies.Add(this, copy);
        return copy;
    }

    private readonly record struct GemMixElement(float Weight, LuGemGroup Gem, bool IsWild)
    {
        public float GetWeight(float wildBias) => IsWild ? Weight * wildBias : Weight;
    }
}
