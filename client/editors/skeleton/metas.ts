/** Heights and named points of skeletons, as the file has them and as they are edited. */
import { page, type Puppet, type SpineMeta } from "../../../engine";
import { editorAPIs } from "../host";

export const cMetaURL = "dynamic/spine-metas.json";
const FILE = "spine-metas.json";
const UNKNOWN_HEIGHT = 100;

/** By the skeletons' base names. */
export type SpineMetas = Record<string, SpineMeta | undefined>;

export interface EditPoint {
  name: string;
  x: number;
  y: number;
}

export interface EditMeta {
  url: string;
  basename: string;
  height: number;
  points: EditPoint[];
}

/** Empty without a file. Fails for one that is broken. */
export async function loadSpineMetas(): Promise<SpineMetas> {
  const text = await editorAPIs().readString(cMetaURL);
  const metas: unknown = text ? JSON.parse(text) : {};
  if (typeof metas !== "object" || !metas || Array.isArray(metas)) throw new Error("no metadata");
  return metas as SpineMetas;
}

export function createEditPoint(name: string, x: number, y: number): EditPoint {
  return { name, x, y };
}

export function createEditMeta(metas: SpineMetas, url: string): EditMeta {
  const basename = url.replace(/^.*\/|\.sk$/g, "");
  const known = Object.hasOwn(metas, basename) ? metas[basename] : undefined;
  return { url, basename, height: UNKNOWN_HEIGHT, points: [], ...(known && partsOf(known)) };
}

/** Those of the skeleton itself, by which the game goes while the file has no entry. */
export function takeOwnMeta(meta: EditMeta, { height, points }: Puppet): void {
  meta.height = height;
  meta.points = Object.entries(points).map(([name, [x, y]]) => createEditPoint(name, x, y));
}

/** Into the file's object, from which it comes back when the skeleton is opened again. */
export function keepMeta(metas: SpineMetas, { basename, height, points }: EditMeta): void {
  const places = points.map(({ name, x, y }) => [name, { x, y }]);
  metas[basename] = { height, points: Object.fromEntries(places) };
}

/** The whole file, which takes the place of the one in `client/public/dynamic`. */
export function exportMetas(metas: SpineMetas): void {
  const sorted = Object.entries(metas).sort(([a], [b]) => (a < b ? -1 : 1));
  page.download(FILE, `${JSON.stringify(Object.fromEntries(sorted), null, 2)}\n`);
}

function partsOf({
  height = UNKNOWN_HEIGHT,
  points = {},
}: Partial<SpineMeta>): Pick<EditMeta, "height" | "points"> {
  return {
    height,
    points: Object.entries(points).map(([name, { x, y }]) => createEditPoint(name, x, y)),
  };
}
