namespace Quellin.Server;

enum CashItemKind { EmojiSet, TableColor, RemainingCards }

/// <summary>An item that is paid with cash and owned for some days. Ids are unique over all kinds.</summary>
/// <param name="Color">For table colours: "0x" and six hexadecimal digits.</param>
sealed record CashItem(int Id, CashItemKind Kind, int Price, int Days, string? Color = null)
{
    public const int FreeEmojiSet = 1;
    public const int NewEmojiSet = 4;
    public const int DefaultColor = 5;

    /// <summary>The view of the remaining cards that is offered at the table. The first purchase is free.</summary>
    public const int MainPlan = 19;

    const int EmojisInSet = 8;

    public static readonly IReadOnlyList<CashItem> All =
    [
        new(FreeEmojiSet, CashItemKind.EmojiSet, 0, 30),
        new(2, CashItemKind.EmojiSet, 40, 7),
        new(3, CashItemKind.EmojiSet, 120, 30),
        new(NewEmojiSet, CashItemKind.EmojiSet, 60, 14),
        new(DefaultColor, CashItemKind.TableColor, 0, 0, "0x2F9A6C"),
        new(6, CashItemKind.TableColor, 150, 30, "0x2C8FA0"),
        new(7, CashItemKind.TableColor, 40, 7, "0x3E64A8"),
        new(8, CashItemKind.TableColor, 40, 7, "0xA9424F"),
        new(9, CashItemKind.TableColor, 400, 30, "0x80539E"),
        new(10, CashItemKind.TableColor, 0, 3, "0x84913F"),
        new(11, CashItemKind.TableColor, 40, 7, "0xC26F45"),
        new(12, CashItemKind.TableColor, 40, 7, "0x69737F"),
        new(MainPlan, CashItemKind.RemainingCards, 30, 3),
        new(20, CashItemKind.RemainingCards, 60, 7),
        new(21, CashItemKind.RemainingCards, 200, 30),
    ];

    /// <summary>
    /// The id under which the remaining time is stored. All plans for the remaining cards share one, because they unlock the same view.
    /// </summary>
    public int StoredId => Kind is CashItemKind.RemainingCards ? MainPlan : Id;

    /// <summary>The ids of an emoji set's pictures.</summary>
    public int[] Emojis => [.. Enumerable.Range(10 * Id + 1, EmojisInSet)];

    public static CashItem? Find(int id) => All.FirstOrDefault(item => item.Id == id);

    public static IEnumerable<CashItem> Of(CashItemKind kind) => All.Where(item => item.Kind == kind);
}
