import { availableParallelism, totalmem } from "node:os";

const GIB = 2 ** 30;
/** The rest is for the system, a browser and whatever else is open. */
const OWN_SHARE = 0.7;

/** So many processes of this size the machine bears: one for each core, unless they take more memory than it has to give. */
export function atOnce(gibEach: number): number {
  // Less than the machine has, where a container is held to it.
  const memory = Math.min(totalmem(), process.constrainedMemory() || Infinity);
  const count = Math.floor((memory * OWN_SHARE) / GIB / gibEach);
  return Math.max(1, Math.min(availableParallelism(), count));
}
