const MODULUS = 2147483647;
const MULTIPLIER = 48271; // its product with any seed stays below 2^53

/** The only source of chance inside a fight. */
export class Random {
  seed: number;

  constructor(s: number) {
    const rest = (s | 0) % MODULUS;
    // A seed of 0 would draw nothing but zeros.
    this.seed = rest > 0 ? rest : rest + MODULUS - 1 || MODULUS - 1;
  }

  /** From 1 to 2147483646. */
  nextInt(): number {
    return (this.seed = (this.seed * MULTIPLIER) % MODULUS);
  }
}

/** An index, each as likely as its weight. Any list costs one draw, even an empty one. */
export function rollRoundTable(random: Random, weights?: readonly number[] | null): number {
  if (!weights) return 0;
  let total = 0;
  for (const weight of weights) total += weight;
  let left = random.nextInt() % (total || 1);
  for (let i = 0; i < weights.length; i++) if ((left -= weights[i]) < 0) return i;
  return 0;
}
