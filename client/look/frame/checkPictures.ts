import { isStandIn } from "../../../engine/res/standIn";
import { textures, type TextureUser } from "../../../engine/res/textures";
import { checkPainter } from "./checkPainter";

const MIB = 2 ** 20;
/** Beyond it, phones begin to end the page. */
const MOST_MIB = 100;
/** Of a mid phone, 390 across at 3x. Pictures are mostly taken at far less. */
const PHONE_DENSITY = 1170 / 1080;

/** What earlier games on this page had put aside, and so never freed: cached views, pooled cells. */
const leftovers = new WeakSet<TextureUser>();

/** Between two scenes: whoever holds a texture now is not of the next one. */
export function overlookHolders(): void {
  for (const { users } of textures.all) for (const user of users) leftovers.add(user);
}

/**
 * What every scene is held to when it ends: its textures fit into a phone, no picture has a stand-in
 * for want of a painter who knows its name, and each drawing is painted as the browser would. Faults go
 * to the console. Gives the textures' MiB on the phone.
 */
export async function checkPictures(): Promise<number> {
  const shown = textures.all.filter(({ users }) => [...users].some((user) => !leftovers.has(user)));
  const mib = Math.ceil(textures.shownBytesAt(PHONE_DENSITY, shown) / MIB);
  if (mib > MOST_MIB) {
    const onPhone = (PHONE_DENSITY / textures.density) ** 2 / MIB;
    const largest = shown
      .sort((a, b) => b.bytes - a.bytes)
      .slice(0, 8)
      .map(({ picture, bytes }) => `\n  ${(bytes * onPhone).toFixed(1)} ${picture.key}`);
    console.error(`${mib} MiB of textures on a phone, at most ${MOST_MIB}:${largest.join("")}`);
  }
  const unknown = shown.map(({ picture }) => picture).filter(isStandIn);
  if (unknown.length > 0)
    console.error(`no such picture:${unknown.map(({ key }) => `\n  ${key}`)}`);
  await checkPainter(textures.all.flatMap(({ picture }) => ("svg" in picture ? picture : [])));
  return mib;
}
