import type { SharedUserData } from "../../../../message/game/OtherDataGS2C";
import { single } from "../../../single";
import { tricks } from "../scope";

/** A chapter outside the line: its rooms in order, its music, and who waits in it. */
export interface GuildChapterData {
  roomPool: readonly number[];
  soundId: number;
  showMonsters?: readonly number[];
  bossWantedId?: number;
}

class Chapter {
  data: GuildChapterData | undefined = undefined;
}

/** The chapter in which a wanted boss is met. */
export class FakeGuildChapterMgr {
  static get chapterData(): GuildChapterData | undefined {
    return single(Chapter).data;
  }

  static get bossWantedId(): number {
    return single(Chapter).data?.bossWantedId ?? 0;
  }

  /** The heroes are the scene's: only the chapter is kept. */
  static beginGuildChapter(
    data: GuildChapterData,
    _userData: SharedUserData | undefined,
    _otherDatas: readonly SharedUserData[],
    _list: readonly unknown[] = [],
  ): void {
    Object.assign(single(Chapter), { data });
  }

  static endGuildChapter(): void {
    Object.assign(single(Chapter), new Chapter());
    tricks().enterNormal();
  }
}
