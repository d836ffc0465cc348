namespace Quellin.Engine;

/// <summary>Settings for all kinds of motions. Each returns the motion, so that calls can be chained.</summary>
public static class MotionSettings
{
    extension<T>(T motion) where T : Motion
    {
        /// <summary>For <see cref="Motions.Kill"/> and <see cref="Motions.Complete"/>.</summary>
        public T Named(string id) { motion.Id = id; return motion; }

        /// <summary>A delay before the motion begins. Start values are read after it.</summary>
        public T After(float seconds) { motion.Delay = seconds; return motion; }

        /// <summary>
        /// Limits the frames per second. Slow glows look the same with fewer frames, and when nothing else moves, the computer has less to draw.
        /// </summary>
        public T Pace(float frames) { motion.Pace = frames; return motion; }

        public T OnStart(Action action) { motion.Started += action; return motion; }
        public T Then(Action action) { motion.Done += action; return motion; }
        public T OnKill(Action action) { motion.Killed += action; return motion; }

        /// <summary>With <c>BackAndForth</c> each direction counts as one repetition. Without a number the motion never ends.</summary>
        public T Repeat(Loop kind, int times = -1)
        {
            if (times < 0 && motion.Length <= 0) throw new InvalidOperationException("An endless motion must take some time.");
            motion.Rounds = times;
            motion.Loop = kind;
            return motion;
        }
    }
}
