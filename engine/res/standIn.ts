import type { Drawing, Frames } from "./drawing";
import { pathOf } from "./manifest";
import type { Puppet } from "./puppet";

const KEY = "stand-in ";
const SIDE = 108;

/** How long a play takes that has no length of its own. */
export const STAND_IN_SECONDS = 0.6;

export const isStandIn = ({ key }: { key: string }): boolean => key.startsWith(KEY);

/** A frame with the end of the name in it, tinted by the address. */
function frame(url: string, turn = 0): Drawing {
  return {
    key: `${KEY}${turn} ${url}`,
    box: [0, 0, SIDE, SIDE],
    svg() {
      const name = /([^/]*?)(\.\w+)?$/.exec(pathOf(url))![1];
      const letters = [...name.replace(/[^\p{L}\p{N}]/gu, "")].slice(-3).join("");
      const sum = [...url].reduce((total, letter) => total * 7 + letter.charCodeAt(0), 0);
      const hue = ((sum % 360) + turn * 20) % 360 || 0;
      return (
        `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${SIDE} ${SIDE}" width="${SIDE}" height="${SIDE}">` +
        `<rect x="5" y="5" width="98" height="98" rx="18" fill="hsl(${hue} 35% 38%)" stroke="hsl(${hue} 45% 72%)" stroke-width="5"/>` +
        `<text x="54" y="64" font-size="28" font-family="sans-serif" text-anchor="middle" fill="#fff">${letters}</text></svg>`
      );
    },
  };
}

export const standInPicture = (url: string, draw = frame): Drawing | Frames =>
  pathOf(url).endsWith(".json")
    ? { frames: [0, 1, 2, 3].map((turn) => ({ picture: draw(url, turn) })) }
    : draw(url);

/** For one that has art which doesn't come: a player sees nothing in its place. */
export const gapFor = (url: string): Drawing | Frames =>
  standInPicture(url, () => ({
    ...frame(url),
    key: `${KEY}gap`,
    svg: () => '<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"/>',
  }));

export function standInPuppet(url: string): Puppet {
  const seconds = STAND_IN_SECONDS;
  const motion = { seconds, labels: { launch: seconds * 0.4, hit: seconds * 0.6 }, tracks: {} };
  return {
    width: SIDE,
    height: SIDE,
    points: { hit_a: [0, -SIDE / 2], hit_b: [0, -SIDE / 2] },
    views: { a: [{ name: "body", picture: frame(url), x: -SIDE / 2, y: -SIDE, z: 0 }] },
    animations: ["a", "b"].map((name) => ({ name, view: "a", motion })),
  };
}
