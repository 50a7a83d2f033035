/*
 * Describes the sounds of a slingshot and of bones being bitten as timed parts for synth.ts, with
 * one helper that varies only the pitch of the bell.
 */
import { bell, blow, type Effect, noise } from "./synth";

/** He bites, and the bone rings a little higher each time. */
const bite = (pitch: number): Effect => ({
  loudness: 0.45,
  parts: [
    [0, 0.9, noise(2400, 0, 0.014)],
    [0, 0.5, blow(300, 180, 0.03)],
    ...bell(0.01, pitch, 0.07),
  ],
});

/**
 * Pulling glides down from 240 to 130 Hz, while letting go glides up from 110 to 210. The bone
 * pitches are MIDI notes and must keep rising with the number in the key.
 */
export const slingshotSounds = {
  slingshot_stretch: {
    loudness: 0.36,
    parts: [
      [0, 1, noise(900, 0.28, 0.05)],
      [0, 0.3, blow(240, 130, 0.2)],
    ],
  },
  slingshot_release: {
    loudness: 0.7,
    parts: [
      [0, 0.7, blow(110, 210, 0.09)],
      [0.01, 1.4, noise(1800, 0.05, 0.09)],
    ],
  },
  slingshot_bounce: { loudness: 0.42, parts: [[0, 1, blow(340, 150, 0.05)]] },
  slingshot_dig: {
    loudness: 0.42,
    parts: [
      [0, 1.6, noise(1100, 0.03, 0.05)],
      [0, 0.4, blow(170, 100, 0.03)],
    ],
  },
  slingshot_bone1: bite(69),
  slingshot_bone2: bite(74),
  slingshot_bone3: bite(76),
  slingshot_bone4: bite(81),
  slingshot_bone5: bite(86),
} satisfies Record<string, Effect>;
