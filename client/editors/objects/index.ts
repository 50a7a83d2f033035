import { page } from "../../../engine";

export * from "./changes";
export * from "./history";
export * from "./records";
export * from "./registry";
export * from "./selection";
export * from "./snapshots";

/** Offers a text as a file to save. */
export function saveStringToFile(text: string, fileName: string): void {
  page.download(fileName, text);
}
