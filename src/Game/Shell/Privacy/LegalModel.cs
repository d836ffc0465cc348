using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>The terms of service and the privacy policy, and whether the player has to accept them again.</summary>
public sealed class LegalModel
{
    public enum FlowType { None, Optional, Mandatory }

    public enum LegalType { PrivacyPolicy, TermsOfService }

    [JsonPropertyName("Type"), Lenient] public string? TypeString { get; set; }
    [JsonPropertyName("texts"), Lenient] public Text Texts { get; set; }
    [JsonPropertyName("tos_link"), Lenient] public string? ToSLink { get; set; }
    [JsonPropertyName("pp_link"), Lenient] public string? PpLink { get; set; }
    [JsonPropertyName("help_link"), Lenient] public string? HelpLink { get; set; }

    /// <summary>True if there is a new text that the player hasn't opened yet.</summary>
    [JsonPropertyName("tos_updated"), Lenient] public bool ToSUpdated { get; set; }

    /// <inheritdoc cref="ToSUpdated"/>
    [JsonPropertyName("pp_updated"), Lenient] public bool PpUpdated { get; set; }

    [JsonIgnore]
    public FlowType Type
    {
        get => Enum.TryParse<FlowType>(TypeString, ignoreCase: true, out var type) && Enum.IsDefined(type) ? type : FlowType.None;
        set => TypeString = value.ToString();
    }

    public void Update(LegalModel? newModel)
    {
        newModel ??= new();
        TypeString = newModel.TypeString;
        Texts = newModel.Texts;
        HelpLink = newModel.HelpLink;
        (ToSLink, ToSUpdated) = (newModel.ToSLink, newModel.ToSUpdated);
        (PpLink, PpUpdated) = (newModel.PpLink, newModel.PpUpdated);
    }

    /// <summary>The texts that are shown when the player has to accept the terms.</summary>
    public readonly record struct Text(
        [property: JsonPropertyName("title")] string? Title,
        [property: JsonPropertyName("message")] string? Message,
        [property: JsonPropertyName("pp_button")] string? PpButton,
        [property: JsonPropertyName("tos_button")] string? ToSButton,
        [property: JsonPropertyName("button")] string? Button);
}
