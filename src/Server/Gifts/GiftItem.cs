namespace Quellin.Server;

/// <summary>What players can give each other.</summary>
/// <param name="IsPermanent">The player keeps it at every table.</param>
sealed record GiftItem(int Id, string Name, int Category, int Price, bool IsPermanent = false)
{
    public const int First = 5;
    public const string Version = "1";

    public static readonly IReadOnlyList<string> Categories = ["Treats", "Love", "Luck"];

    public static readonly IReadOnlyList<GiftItem> All =
    [
        new(1, "Coffee", 1, 100),
        new(2, "Lemonade", 1, 150),
        new(3, "Doughnut", 1, 200),
        new(4, "Cupcake", 1, 300),
        new(5, "Rose", 2, 500),
        new(6, "Chocolates", 2, 2_500),
        new(7, "Teddy", 2, 12_000, IsPermanent: true),
        new(8, "Ring", 2, 250_000, IsPermanent: true),
        new(9, "Clover", 3, 400),
        new(10, "Horseshoe", 3, 5_000, IsPermanent: true),
        new(11, "Dice", 3, 1_000),
        new(12, "Ladybird", 3, 20_000, IsPermanent: true),
    ];

    /// <summary>Its picture: frames of 200 pixels in rows. Permanent gifts move.</summary>
    public string File => $"gift_{Id}_200_{Version}.png";

    public static GiftItem? Find(int id) => All.FirstOrDefault(gift => gift.Id == id);
}

/// <summary>A gift that somebody has.</summary>
/// <param name="Buyer">The id of who gave it.</param>
sealed record GivenGift(int Id, long Buyer);
