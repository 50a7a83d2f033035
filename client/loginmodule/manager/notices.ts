/*
 * Fetches the notices into a global list and sends an event once they are in place. A failed
 * request or a reply that is no JSON list leaves the global empty, and no event follows.
 */
import { zvCfg } from "../../cfg/zvCfg";
import { MsgTool } from "../../message/messageBase";
import { PlusUtils } from "../../src/utils/PlusUtils";
import { CLOSENOTICE, LoginE } from "../login/event/LoginE";

/** One notice of the notice service. */
export interface YunyingNoticeData {
  guid: string;
  title: string;
  /** HTML from outside: clean it before it is shown. */
  content: string;
  group: number;
  sT?: number;
}

declare global {
  var LoginNoticeData: YunyingNoticeData[] | undefined;
}

const CUSTOM_SAMPLES = 11;

export function requestNotice(): void {
  PlusUtils.reqHTTP(zvCfg.IP_Login_Notice_Url, "1", (ok: boolean, text: string) => {
    globalThis.LoginNoticeData = [];
    if (!ok) return;
    console.debug("Test Notice:", text);
    // An empty body counts as a list without notices, so the event is still sent.
    const notices = text ? MsgTool.getJsonData(text) : [];
    if (!Array.isArray(notices)) return;
    globalThis.LoginNoticeData = notices as YunyingNoticeData[];
    LoginE.ins.event(CLOSENOTICE);
  });
}

/** Enough notices to make the board scroll. */
export function sampleNotices(): YunyingNoticeData[] {
  const custom = { title: "自定义测试", content: "风起黄沙", group: 2, guid: "4" };
  // Three single notices and eleven copies make 14. Each copy is an object of its own, but all
  // eleven share the guid "4".
  return [
    { title: "1", content: "1", group: 1, guid: "1" },
    { title: "2", content: "2", group: 2, guid: "2", sT: 11111 },
    { title: "3", content: "3", group: 3, guid: "3" },
    ...Array.from({ length: CUSTOM_SAMPLES }, () => ({ ...custom })),
  ];
}
