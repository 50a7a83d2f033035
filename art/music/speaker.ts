import { RATE } from "./instruments";

/** Below it a phone's loudspeaker gives next to nothing. */
const LOWEST_HZ = 300;
/** Above the first a peak is bent, towards the second. */
const [BENT, PEAK] = [0.6, 0.85];

/** How much of a sound a phone gives, as the mean of its loudest `seconds`. */
export function loudnessOnPhone(samples: Float32Array, seconds: number): number {
  const share = 1 - Math.exp((-2 * Math.PI * LOWEST_HZ) / RATE);
  const window = Math.min(samples.length, Math.round(seconds * RATE));
  const powers = new Float64Array(samples.length);
  let [low, lower, power, loudest] = [0, 0, 0, 0];
  for (let i = 0; i < samples.length; i++) {
    low += (samples[i] - low) * share;
    const high = samples[i] - low;
    lower += (high - lower) * share;
    powers[i] = (high - lower) ** 2;
    power += powers[i] - (i < window ? 0 : powers[i - window]);
    loudest = Math.max(loudest, power);
  }
  return Math.sqrt(loudest / Math.round(seconds * RATE));
}

/** Makes it as loud as wanted on a phone. No peak is cut. */
export function level(
  samples: Float32Array<ArrayBuffer>,
  loudness: number,
  seconds: number,
): Float32Array<ArrayBuffer> {
  const room = PEAK - BENT;
  const gain = loudness / loudnessOnPhone(samples, seconds);
  for (let i = 0; i < samples.length; i++) {
    samples[i] *= gain;
    const over = Math.abs(samples[i]) - BENT;
    if (over > 0) samples[i] = Math.sign(samples[i]) * (BENT + room * Math.tanh(over / room));
  }
  return samples;
}
