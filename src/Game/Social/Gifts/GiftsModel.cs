using System.Text.Json.Serialization;

namespace Quellin.Game;

/// <summary>A tab of the gift panel.</summary>
public sealed class Category
{
    [JsonPropertyName("id")] public int Id { get; set; }
    [JsonPropertyName("name_en")] public string? Name { get; set; }
}

public sealed class GiftsResponse
{
    [JsonPropertyName("gifts")] public GiftsModel? GiftsModel { get; set; }
}

/// <summary>The catalogue of all gifts. It is empty until it has been fetched.</summary>
public sealed class GiftsModel
{
    /// <summary>The gift that the panel shows first; 0 or less for none.</summary>
    [JsonPropertyName("first_gift")] public int FirstGift { get; set; }

    /// <summary>The address of the pictures, without a slash at its end.</summary>
    [JsonPropertyName("image_host")] public string? Host { get; set; }

    [JsonPropertyName("version")] public string? Version { get; set; }
    [JsonPropertyName("categories")] public Category?[]? Categories { get; set; }
    [JsonPropertyName("gifts")] public Gift?[]? Gifts { get; set; }
    [JsonIgnore] public bool IsInitialized { get; private set; }

    public void Update(GiftsModel newModel)
    {
        FirstGift = newModel.FirstGift;
        Host = newModel.Host;
        Version = newModel.Version;
        Categories = [.. newModel.Categories?.OfType<Category>() ?? []];
        Gifts = [.. newModel.Gifts?.OfType<Gift>() ?? []];
        IsInitialized = true;
    }

    public Gift? GetGiftById(int giftId) => Gifts?.FirstOrDefault(gift => gift?.Id == giftId);

    public Gift? GetFirstGift() => FirstGift > 0 ? GetGiftById(FirstGift) : null;

    /// <summary>The categories that aren't empty.</summary>
    public IReadOnlyList<Category> GetFullCategories() =>
        [.. (Categories ?? []).OfType<Category>().Where(category => GetGiftsFromCategory(category.Id).Count > 0)];

    public IReadOnlyList<Gift> GetGiftsFromCategory(int categoryId) =>
        [.. (Gifts ?? []).OfType<Gift>().Where(gift => gift.CategoryId == categoryId).OrderBy(gift => gift.Priority)];

    /// <returns>Empty if the gift has no valid web address.</returns>
    public string GiftUrl(Gift? gift)
    {
        string url = $"{Host}/{gift?.File}";
        bool isWeb = Uri.TryCreate(url, UriKind.Absolute, out var address) && address.Scheme is "http" or "https";
        return gift != null && isWeb ? url : "";
    }
}
