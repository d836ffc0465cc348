namespace Quellin.Engine;

/// <summary>What may be said of any motion. Each answers the motion itself, so that they stand in a row.</summary>
public static class MotionSettings
{
    extension<T>(T motion) where T : Motion
    {
        /// <summary>For <see cref="Motions.Kill"/> and <see cref="Motions.Complete"/>.</summary>
        public T Named(string id) { motion.Id = id; return motion; }

        /// <summary>Rests before it begins. Start values are read after that.</summary>
        public T After(float seconds) { motion.Rest = seconds; return motion; }

        /// <summary>
        /// Moves only so many times a second. What glows or breathes slowly looks no worse for it, and where nothing else moves, the
        /// computer draws that much less.
        /// </summary>
        public T Pace(float frames) { motion.Pace = frames; return motion; }

        public T OnStart(Action action) { motion.Started += action; return motion; }
        public T Then(Action action) { motion.Done += action; return motion; }
        public T OnKill(Action action) { motion.Killed += action; return motion; }

        /// <summary>Back and forth counts each way. Without a number it never ends.</summary>
        public T Repeat(Loop kind, int times = -1)
        {
            if (times < 0 && motion.Length <= 0) throw new InvalidOperationException("An endless motion must take some time.");
            (motion.Rounds, motion.Loop) = (times, kind);
            return motion;
        }
    }
}
