import { LocalEnum, LocalUtil } from "../../../src/utils/LocalUtil";
import type { YunyingNoticeData } from "../../manager/notices";
import { LoginFiles } from "./LoginFiles";

export interface Notice extends YunyingNoticeData {
  /** Not yet read on this device. */
  red: boolean;
}

export interface NoticeGroup {
  name: string;
  group: number;
  /** It holds a notice that has not been read. */
  red: boolean;
}

/** The notices of a group as they are now. They come from outside: any field may be missing. */
export function noticesOf(group: number): Notice[] {
  const marks = readMarks();
  return (globalThis.LoginNoticeData ?? [])
    .filter((notice) => Number(notice?.group) === group)
    .map(({ guid, title = "", content, sT }) => ({
      group,
      sT: Number(sT) || 0,
      guid: `${guid}`,
      title: `${title}`,
      content: `${content ?? ""}`,
      red: !marks.includes(`${guid}`),
    }));
}

export function markRead({ guid }: Notice): void {
  LocalUtil.setAnyLocal(LocalEnum.notice, [...readMarks(), guid]);
}

/** A notice without content names, by its title, one that the client holds. */
export function wordsOf(notice: Notice): { title: string; content: string } {
  return (notice.content.trim() === "" && getCfg(notice.title)) || notice;
}

function getCfg(id: string): { title: string; content: string } | undefined {
  const row = LoginFiles.ins.gameNotices.find(([known]) => `${known}` === id);
  return row && { title: row[1], content: row[2] };
}

function readMarks(): unknown[] {
  return LocalUtil.getLocalList(LocalEnum.notice) ?? [];
}
