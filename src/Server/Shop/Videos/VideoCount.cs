namespace Quellin.Server;

/// <summary>The rewarded videos that a player has watched on one day.</summary>
sealed class VideoCount
{
    public DateOnly Day { get; set; }

    /// <summary>By the key of their place.</summary>
    public Dictionary<string, int> Views { get; set; } = [];

    public int Total { get; set; }

    public int At(VideoPlace place) => Views.GetValueOrDefault(place.Key);

    public void Add(VideoPlace place)
    {
        Views[place.Key] = At(place) + 1;
        Total++;
    }

    public void Begin(DateOnly day, int total = 0)
    {
        Day = day;
        Views.Clear();
        Total = total;
    }
}

sealed partial class Account
{
    public VideoCount Videos { get; set; } = new();
}
