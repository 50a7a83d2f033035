import { fonts } from "../text/fonts";
import { http } from "../host";
import { packages, parseItemURL } from "../ui/packages";
import type { AnyPicture, Bitmap, Box, Frames } from "./drawing";
import { manifest, pathOf } from "./manifest";
import { packagePicture } from "./packagePictures";
import { painter } from "./painter";
import type { Puppet, PuppetPiece } from "./puppet";
import { canRasterise, loadImage } from "./raster";
import { standInPicture, standInPuppet } from "./standIn";

/** What a load of each type yields. */
export interface ResourceTypes {
  json: unknown;
  text: string;
  picture: AnyPicture;
  /** A picture whose address ends in ".json". */
  atlas: AnyPicture;
  skeleton: Puppet;
  /** The name of its family. */
  font: string;
  /** Its address. Sounds are decoded when they are first played. */
  sound: string;
}

export type ResourceType = keyof ResourceTypes;

/** An atlas file: rectangles of a picture beside it, played in the order in which they stand. */
interface AtlasFile {
  frames: Record<string, { frame: { x: number; y: number; w: number; h: number } }>;
  meta: { image: string };
}

/** A ".sk" file: a puppet as JSON, each picture being SVG text with its box. */
type PuppetFile = Omit<Puppet, "views"> & {
  views: Record<string, (Omit<PuppetPiece, "picture"> & { picture?: { svg: string; box: Box } })[]>;
};

/** One attempt at a resource. It throws or rejects when it fails. */
export const readers: {
  [T in ResourceType]: (url: string) => ResourceTypes[T] | Promise<ResourceTypes[T]>;
} = {
  json: readJson,
  text: readText,
  picture: readPicture,
  atlas: readPicture,
  skeleton(url) {
    const file = `${url}.sk`;
    if (manifest.has(file)) return readPuppet(file);
    return orElse(painter().puppet(url), () => standInPuppet(url));
  },
  async font(url) {
    const family = /([^/]*?)(\.\w+)?$/.exec(pathOf(url))![1];
    if (typeof FontFace === "undefined") return family;
    const source = `url(${JSON.stringify(manifest.resolve(url))})`;
    document.fonts.add(await new FontFace(family, source).load());
    fonts.forgetWidths();
    return family;
  },
  sound: (url) => manifest.resolve(url),
};

const endings: [RegExp, ResourceType][] = [
  [/^ui:|^data:image|\.(png|jpe?g|webp|svg)$/i, "picture"],
  [/\.json$/i, "json"],
  [/\.(mp3|wav|ogg)$/i, "sound"],
  [/\.(ttf|otf|woff2?)$/i, "font"],
];

export const typeOf = (url: string): ResourceType =>
  endings.find(([ending]) => ending.test(pathOf(url)))?.[1] ?? "skeleton";

/** The one spelling of an address: a picture's may lack ".png", a skeleton's may have ".sk". */
export function spelled(url: string, type: ResourceType): string {
  if (type === "skeleton") return url.replace(/\.sk$/, "");
  return type === "picture" && !/[:?]|\.\w+$/.test(url) ? `${url}.png` : url;
}

function orElse<T>(answer: T | undefined | Promise<T | undefined>, standIn: () => T) {
  if (answer instanceof Promise) return answer.then((value: T | undefined) => value ?? standIn());
  return answer ?? standIn();
}

/** The line has lost the answer. What is missing there, another try doesn't bring either. */
export class Lost extends Error {}

async function readText(url: string): Promise<string> {
  const { ok, text, isLost } = await http.get(manifest.resolve(url));
  if (isLost) throw new Lost("no answer");
  if (!ok) throw new Error("refused");
  return text;
}

async function readJson(url: string): Promise<unknown> {
  return JSON.parse(await readText(url));
}

function readPicture(url: string): AnyPicture | Promise<AnyPicture> {
  const item = parseItemURL(url);
  if (item) {
    const declared = packagePicture(item.packageName, item.item);
    if (declared) return typeof declared === "string" ? readPicture(declared) : declared;
    if (!packages.isLoaded(item.packageName)) {
      return packages.load(item.packageName).then((ok) => {
        if (!ok) throw new Error("its package stays away");
        return readPicture(url);
      });
    }
  }
  if (!manifest.has(url) || !canRasterise()) {
    return orElse(painter().picture(url), () => standInPicture(url));
  }
  return pathOf(url).endsWith(".json") ? readAtlas(url) : readBitmap(url);
}

async function readBitmap(url: string): Promise<Bitmap> {
  const key = manifest.resolve(url);
  const image = await loadImage(key);
  const box: Box = [0, 0, image.naturalWidth, image.naturalHeight];
  return { key, box, image, crop: box, isSolid: /\.jpe?g$/i.test(pathOf(url)) };
}

async function readAtlas(url: string): Promise<Frames> {
  const { frames, meta } = (await readJson(url)) as AtlasFile;
  const { key, image } = await readBitmap(pathOf(url).replace(/[^/]*$/, "") + meta.image);
  return {
    frames: Object.values(frames).map(({ frame: { x, y, w, h } }) => {
      const crop: Box = [x, y, w, h];
      return { picture: { key: `${key} ${crop}`, box: [0, 0, w, h], image, crop } };
    }),
  };
}

async function readPuppet(url: string): Promise<Puppet> {
  const file = (await readJson(url)) as PuppetFile;
  const views = Object.entries(file.views).map(([view, pieces]): [string, PuppetPiece[]] => [
    view,
    pieces.map(({ picture, ...piece }) => ({
      ...piece,
      picture: picture && {
        key: `${manifest.resolve(url)} ${view} ${piece.name}`,
        box: picture.box,
        svg: () => picture.svg,
      },
    })),
  ]);
  return { ...file, views: Object.fromEntries(views) };
}
