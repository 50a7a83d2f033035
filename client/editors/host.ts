/** Files by their path: those that the game serves, and those that the user has chosen. */
import { http, manifest, page } from "../../engine";

export interface FileFilter {
  name: string;
  /** Without their points. */
  extensions: readonly string[];
}

const host = {
  /** Nothing for a file that is not there. */
  async readString(path: string): Promise<string | undefined> {
    const { ok, text } = await http.get(manifest.resolve(path));
    return ok ? text : undefined;
  },

  /** The chosen file's path, which ends in its name; nothing when none is chosen. */
  async openDialog(filters: readonly FileFilter[]): Promise<string | undefined> {
    const endings = filters.flatMap(({ extensions }) => extensions.map((ending) => `.${ending}`));
    const file = await page.chooseFile(...endings);
    // What follows the "#" is not sent, but counts as a part of the path everywhere else.
    return file && `${URL.createObjectURL(new Blob([file.text]))}#/${file.name}`;
  },
};

export const editorAPIs = (): typeof host => host;
