namespace Farlane.Synth;

public sealed partial class Layer
{
    /// <summary>One tone of the voice, sample by sample. What moves slowly is worked out only now and then.</summary>
    sealed class Tone
    {
        const int ControlStep = 16;
        const float SecondsOfSoftEnd = 0.004f;

        /// <summary>Phases from which two to five waves neither cancel nor pile up in their lower partials.</summary>
        static readonly float[] s_starts = [0, 0.95f, 0.32f, 0.8f, 0.72f];

        readonly Layer m_voice;
        readonly Note m_note;
        readonly Curve m_pitch;
        readonly uint m_seed;
        readonly int m_length;
        readonly float m_sweep, m_darker, m_scale;

        // One wave, or several that are slightly out of tune.
        readonly float[] m_phases, m_detunes;
        readonly PluckedString? m_string;
        readonly Mouth? m_mouth;
        Filter m_low, m_high, m_band, m_throat;

        // Moments in samples, and the factors by which the loudness falls with each sample.
        readonly int m_attack, m_release, m_softEnd;
        readonly float m_fall, m_fadeStep;

        int m_at, m_beat;
        float m_step, m_index, m_ringStep, m_tremble = 1;
        float m_modulator, m_ringPhase;
        float m_envelope = 1, m_fade = 1;

        public Tone(Layer voice, in Note note, Curve pitch, uint seed, float held, int length)
        {
            m_voice = voice;
            m_note = note;
            m_pitch = pitch;
            m_seed = seed;
            m_length = length;
            m_sweep = voice.m_over > 0 ? voice.m_over : IsLoop ? note.LoopLength / (float)Clip.Rate : held;
            m_darker = 0.5f + 0.5f * Math.Min(note.Strength, 1.4f);
            m_scale = voice.m_gain * note.Strength / MathF.Sqrt(voice.m_voices);

            m_phases = new float[voice.m_voices];
            m_detunes = new float[voice.m_voices];
            Spread();
            if (voice.m_shape == "pluck")
                m_string = new PluckedString(pitch.At(0, note.Hertz), Math.Max(voice.m_decay, 0.1f), voice.m_bright * m_darker, seed);
            if (voice.m_shape == "voice")
            {
                m_mouth = new Mouth(new Speech(voice.m_letters, m_sweep), voice.m_size);
                m_throat.Tune(2500 * (1 + 1.5f * voice.m_effort), 0.707f);
            }

            m_attack = Math.Max(1, (int)(voice.m_attack * Clip.Rate));
            m_release = (int)(held * Clip.Rate);
            m_softEnd = (int)(SecondsOfSoftEnd * Clip.Rate);
            m_fall = voice.m_decay > 0 && m_string is null ? FallWithin(voice.m_decay) : 1;
            m_fadeStep = FallWithin(voice.m_release);
        }

        bool IsLoop => m_note.LoopLength > 0;
        float Seconds => m_at / (float)Clip.Rate;

        public float Next()
        {
            if (m_at % ControlStep == 0)
                Steer(IsLoop ? m_at % m_note.LoopLength / (float)m_note.LoopLength : Seconds / m_sweep);
            float sample = Ring(Filtered(Spoken(Wave())));
            if (!IsLoop)
                sample = Shaped(sample);
            m_at++;
            return sample * m_scale * m_tremble;
        }

        /// <summary>The factor that takes a sound to a thousandth in that time.</summary>
        static float FallWithin(float seconds) => MathF.Exp(-6.9f / (seconds * Clip.Rate));

        /// <summary>Every stroke begins with nearly the same phases: left to chance, one note booms and the next sounds hollow.</summary>
        void Spread()
        {
            int voices = m_phases.Length;
            for (int v = 0; v < voices; v++)
            {
                m_phases[v] = voices == 1 ? 0 : Turned(s_starts[v % s_starts.Length], 0.03f * Dice.Roll(m_seed + 17, v));
                m_detunes[v] = voices == 1 ? 1 : MathF.Pow(2, m_voice.m_spread * (2f * v / (voices - 1) - 1) / 1200);
            }
        }

        /// <param name="progress">0 at the start of the tone or loop, 1 at its end.</param>
        void Steer(float progress)
        {
            float hertz = WholeTurns(m_pitch.At(progress, m_note.Hertz), m_note);
            if (m_voice.m_vibrato.Depth > 0)
            {
                float swing = Sine.At(WholeTurns(m_voice.m_vibrato.Rate, m_note) * Seconds);
                hertz *= 1 + m_voice.m_vibrato.Depth * 0.0595f * Math.Min(1, Seconds * 4) * swing;
            }
            hertz *= 1 + 0.03f * m_voice.m_effort * Dice.Roll(m_seed, m_beat);
            m_step = Math.Min(hertz / Clip.Rate, 0.45f);
            m_index = m_voice.m_index?.At(progress, m_note.Hertz) ?? 1;
            m_ringStep = m_voice.m_ring is { } ring ? WholeTurns(ring.At(progress, m_note.Hertz), m_note) / Clip.Rate : 0;
            m_tremble = 1 - m_voice.m_tremolo.Depth * (0.5f + 0.5f * Sine.At(WholeTurns(m_voice.m_tremolo.Rate, m_note) * Seconds));

            if (m_voice.m_low is { } low)
                m_low.Tune(low.At(progress, m_note.Hertz) * m_darker, m_voice.m_resonance);
            if (m_voice.m_high is { } high)
                m_high.Tune(high.At(progress, m_note.Hertz), 0.707f);
            if (m_voice.m_band is { } band)
                m_band.Tune(band.At(progress, m_note.Hertz), m_voice.m_resonance);
            m_mouth?.Shape(progress * m_sweep);
        }

        float Wave()
        {
            if (m_voice.m_shape == "noise")
                return Dice.Roll(m_seed, IsLoop ? m_at % m_note.LoopLength : m_at);
            if (m_string is not null)
                return m_string.Next();

            float sum = 0;
            for (int v = 0; v < m_phases.Length; v++)
            {
                float advance = IsLoop ? m_step : m_step * m_detunes[v];
                sum += WaveAt(m_phases[v], advance);
                m_phases[v] = Turned(m_phases[v], advance);
            }
            m_modulator = Turned(m_modulator, m_step * m_voice.m_ratio);
            return sum;
        }

        float WaveAt(float phase, float advance) => m_voice.m_shape switch
        {
            "sine" => Sine.At(phase),
            "triangle" => Oscillator.Triangle(phase, advance),
            "pulse" => Oscillator.Pulse(phase, advance, m_voice.m_width),
            "fm" => Sine.At(phase + m_index * 0.159f * Sine.At(m_modulator)),
            _ => Oscillator.Saw(phase, advance),
        };

        float Spoken(float sample)
        {
            if (m_mouth is null)
                return sample;
            // Vocal cords under strain beat unevenly, every other time more weakly, and close harder.
            if (m_phases[0] < m_step)
                m_beat++;
            float strain = m_voice.m_effort * (0.25f + 0.15f * Dice.Roll(m_seed, m_beat)) * (m_beat % 2);
            float growl = m_voice.m_rasp > 0 ? 1 - m_voice.m_rasp * (0.5f + 0.5f * Sine.At(Seconds * 62)) : 1;
            float noise = Dice.Roll(m_seed, m_at);
            m_throat.Push(sample * growl * (1 - strain) + noise * m_voice.m_breath);
            return m_mouth.Next(m_throat.Low, noise);
        }

        float Filtered(float sample)
        {
            if (m_voice.m_low is not null)
            {
                m_low.Push(sample);
                sample = m_low.Low;
            }
            if (m_voice.m_high is not null)
            {
                m_high.Push(sample);
                sample = m_high.High;
            }
            if (m_voice.m_band is not null)
            {
                m_band.Push(sample);
                sample = m_band.Band;
            }
            return sample;
        }

        float Ring(float sample)
        {
            if (m_ringStep <= 0)
                return sample;
            sample *= Sine.At(m_ringPhase);
            m_ringPhase = Turned(m_ringPhase, m_ringStep);
            return sample;
        }

        /// <summary>Swells, dies away, and never ends with a click.</summary>
        float Shaped(float sample)
        {
            if (m_at < m_attack)
                sample *= 0.5f - 0.5f * Sine.At(0.25f + 0.5f * m_at / m_attack);
            else
                m_envelope = m_voice.m_sustain + (m_envelope - m_voice.m_sustain) * m_fall;
            if (m_at > m_release)
                m_fade *= m_fadeStep;
            if (m_at > m_length - m_softEnd)
                sample *= (m_length - m_at) / (float)m_softEnd;
            return sample * (m_envelope * m_fade);
        }

        static float Turned(float phase, float by)
        {
            phase += by;
            return phase - MathF.Floor(phase);
        }
    }
}
