using System.Security.Cryptography;
using System.Text;

namespace Quellin.Player;

/// <summary>What came out at some tables.</summary>
sealed class Report(House house, IReadOnlyCollection<Party> parties, TimeSpan time)
{
    readonly Guest[] guests = [.. parties.SelectMany(party => party.Guests)];

    public int Games => parties.Sum(party => party.Clerk.Games);
    public int Errors => house.Complaints.Count + parties.Count(party => party.HasFailed);
    public int ScoreDifferences => guests.Sum(guest => guest.ScoreDifferences);
    public long ChipsDifference => guests.Sum(guest => guest.ChipsDifference);
    public IEnumerable<double> Answers => guests.SelectMany(guest => guest.Answers);
    public int SnapshotDifferences => parties.Sum(party => party.SnapshotDifferences);

    /// <summary>Stands for all that happened at the tables, but for chips.</summary>
    public string Digest => Convert.ToHexStringLower(SHA256.HashData(Encoding.ASCII.GetBytes(string.Concat(parties.Select(party => party.Digest))))[..8]);

    public bool IsGood => Answers.Any() && Errors + ScoreDifferences + ChipsDifference + SnapshotDifferences == 0;

    /// <summary>After which messages lines were cut, and what those who came back were told.</summary>
    public string Drops => $"cut after {string.Join(", ", guests.SelectMany(guest => guest.Cuts).GroupBy(cut => cut.Key).OrderBy(cuts => cuts.Key)
        .Select(cuts => $"{cuts.Key}: {cuts.Sum(cut => cut.Value)}"))}\nsnapshots {parties.Sum(party => party.Snapshots)} differences {SnapshotDifferences}";

    public override string ToString() => $"games {Games} errors {Errors} score differences {ScoreDifferences} chips difference {ChipsDifference}"
        + $" rounds a game {parties.Sum(party => party.Clerk.Rounds) / (double)Math.Max(1, Games):0.00} seconds {time.TotalSeconds:0.0} digest {Digest}";
}
