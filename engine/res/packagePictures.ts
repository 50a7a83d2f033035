import type { AnyPicture } from "./drawing";

/** What a package's item of that name shows: a picture, frames, or what another address shows. */
export type PictureRule = (item: string) => AnyPicture | string | undefined;

const rules = new Map<string, PictureRule>();

/** Declares the pictures and clips of a UI package, which then stand behind "ui://Package/item". */
export function packagePictures(packageName: string, rule: PictureRule): void {
  rules.set(packageName, rule);
}

export const packagePicture = (packageName: string, item: string): ReturnType<PictureRule> =>
  rules.get(packageName)?.(item);
