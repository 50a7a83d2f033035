import type { ExploreType } from "../../../../message/enums";

export type DisplayName = "goChapterExplore" | "goChapterCircuit";

/** Which method of the progress bar displays a type of chapter. */
export class FakeExploreProgressBarReg {
  private static displays: Map<number, DisplayName> | undefined;

  /** For every type from the first to the last. */
  static reg(...types: [ExploreType, ...ExploreType[]]): (name: DisplayName) => void {
    return (name) => {
      const displays = (FakeExploreProgressBarReg.displays ??= new Map());
      for (let type: number = types[0]; type <= types[types.length - 1]; type++)
        displays.set(type, name);
    };
  }

  static get(mode: ExploreType): DisplayName | undefined {
    return FakeExploreProgressBarReg.displays?.get(mode);
  }
}
