import { single } from "../../single";

/** The window of the level screens. It has never been opened. @standIn */
export class VQLevelMainCtr {
  static get ins(): VQLevelMainCtr {
    return single(VQLevelMainCtr);
  }

  /** What each page was last opened with; the first page's begins with the land. */
  readonly argsDic: Partial<Record<number, [landId: number]>> = {};
}
