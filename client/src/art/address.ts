/** An address taken apart: "dynamic/skin/pet/2/踏雪白狐.sk" has the name "踏雪白狐". */
export interface Address {
  /** All of it but its query. */
  path: string;
  /** From the outermost to the innermost. */
  folders: string[];
  name: string;
}

export function parseAddress(url: string): Address {
  const [path] = url.split("?");
  const folders = path.split("/");
  return { path, folders, name: folders.pop()!.replace(/\.\w+$/, "") };
}

export const isChinese = (name: string): boolean => /\p{Script=Han}/u.test(name);

/** The last number in a name, else 1. */
export const numberIn = (name: string): number => Number(/(\d+)\D*$/.exec(name)?.[1] ?? 1);

/** What the first row means whose pattern is found in a text. */
export const matching = <T>(text: string, rows: readonly (readonly [RegExp, T])[]): T | undefined =>
  rows.find(([pattern]) => pattern.test(text))?.[1];
