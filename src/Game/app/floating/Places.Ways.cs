namespace Lanternhold;

// Which ways things go aside, and how much each of them cares for what lies there.
public static partial class Places
{
    /// <summary>What a place is to be free of: controls, and what matters more; also signs, the keep and bosses; also the player's rider and the name of a window; also everybody who fights, and their roads; also houses, and the panel of a window; even fences, and what matters less.</summary>
    internal enum Care { Controls, Signs, Fighters, Front, Land, All }

    /// <summary>How something goes aside: its ways, the best ones first, and what it looks for, from the best place to the one that still does.</summary>
    /// <param name="farthest">So far it goes for more than that.</param>
    sealed class Ways(Care best, Care least, Vector2[] upright, Vector2[] beside, Vector2[] along, float farthest = float.PositiveInfinity)
    {
        /// <summary>
        /// In a wide window rather along the edge than into the field, and beside the field that is up or down, but not past all buttons there: it is to be read near its road. In an upright one up or down, too:
        /// what comes from above or below stays on its road, and what comes from the side stays at the edge. For a fence nobody goes aside.
        /// </summary>
        static readonly Ways mark = new(Care.Land, Care.Fighters, All(across: 16, down: 20, 1 / 2f), All(across: 8, down: 24, 2 / 3f), All(across: 24, down: 8, 6));
        static readonly Ways offer = new(Care.All, Care.All, [default], [default], [default]);
        /// <summary>It stays near the finger, and lies rather on the keep than far from what it speaks of; marks go aside for it.</summary>
        static readonly Ways answer = new(Care.Land, Care.Controls, All(across: 12, down: 14, 1 / 2f), All(across: 12, down: 12, 1 / 2f), All(across: 12, down: 12, 1 / 2f), farthest: 240);
        static readonly Ways spare = new(Care.Land, Care.Fighters, answer.upright, answer.beside, answer.along);
        /// <summary>It keeps to its column: beyond that lies what one looks at. By day there is hardly more room between prices than it takes.</summary>
        static readonly Ways sentence = new(Care.All, Care.Fighters, All(across: 24, down: 88, 1 / 4f, step: 20), All(across: 48, down: 52, 1 / 2f, step: 20), All(across: 48, down: 52, 1 / 2f, step: 20), farthest: 500);
        /// <summary>Over a window it stays at the edge, and goes aside only for what can be pressed: whoever looked for a place without words would come to lie on its picture.</summary>
        static readonly Ways notice = new(Care.Controls, Care.Controls, All(across: 12, down: 44, 4), All(across: 24, down: 26, 4), All(across: 24, down: 26, 4));

        readonly Vector2[] upright = upright, beside = beside, along = along;
        public readonly Care Best = best, Least = least;
        public readonly float Farthest = farthest;

        public static Ways Of(Floating one) => one.IsSpare ? spare : one.Kind switch
        {
            < Floats.Offer => mark,
            Floats.Offer => offer,
            Floats.Answer => answer,
            Floats.Keys or Floats.Notice when UILoader.IsCovered => notice,
            _ => sentence,
        };

        /// <param name="off">How far the wanted place is beyond the window.</param>
        public Vector2[] For(Vector2 off) => !Wide.IsNow ? upright : off.X > off.Y ? beside : along;

        static Vector2[] All(int across, int down, float depth, int step = 40) =>
            [.. from x in Enumerable.Range(-across, 2 * across + 1) from y in Enumerable.Range(-down, 2 * down + 1) orderby x * x + y * y * depth * depth, x descending select new Vector2(x, y) * step];
    }
}
