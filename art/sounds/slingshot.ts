/** The sounds of the slingshot: `npx tsx art/sounds/slingshot.ts` writes them to client/public. */
import { bell, noise, tone, writeSounds } from "./synth";

/** He bites, and the bone rings a little higher each time. */
const bite = (hz: number) => ({
  seconds: 0.32,
  loudness: 0.6,
  parts: [
    [0, 0.9, noise(2400, 0, 0.014)],
    [0, 0.8, tone(hz * 0.5, hz * 0.3, 0.03)],
    ...bell(0.01, hz, 0.07),
  ] as ReturnType<typeof bell>,
});

writeSounds("slingshot", {
  stretch: {
    seconds: 0.5,
    loudness: 0.35,
    parts: [
      [0, 1, noise(900, 0.28, 0.05)],
      [0, 0.6, tone(240, 96, 0.3)],
    ],
  },
  release: {
    seconds: 0.45,
    loudness: 0.8,
    parts: [
      [0, 1, tone(92, 210, 0.09)],
      [0.01, 1.4, noise(1800, 0.05, 0.09)],
    ],
  },
  bounce: { seconds: 0.25, loudness: 0.5, parts: [[0, 1, tone(340, 130, 0.05)]] },
  dig: {
    seconds: 0.3,
    loudness: 0.5,
    parts: [
      [0, 1.6, noise(900, 0.03, 0.05)],
      [0, 0.6, tone(150, 80, 0.03)],
    ],
  },
  bone1: bite(523),
  bone2: bite(587),
  bone3: bite(659),
  bone4: bite(784),
  bone5: bite(1047),
});
