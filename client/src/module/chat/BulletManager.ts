import { timer } from "../../../../engine/core";
import { HornMessageGS2C } from "../../../message/game/ChatMsg";
import { ChatManager } from "../../manager/ChatManager";
import { DC, GSMIns } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import { VQNoticeTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { StringUtils } from "../../utils/StringUtils";

/** Notices of the operators: a full queue keeps them. */
const SPECIAL = [0, 10007, 10008, 10009];
/** With more than this waiting, only what concerns the player is kept. */
const MOST_WAITING = 12;
/** A phone that wakes hears the news of the whole night at once. By then only the chat tells them. */
const OLD_SECONDS = 1800;

/** What a broadcast is for: the marquee is the only place that there is. */
enum BroadcastKind {
  Marquee = 1,
}

/** Four lists side by side: entry i is element i of each. */
class Queue {
  priorityList: number[] = [];
  infos: string[] = [];
  noticeid: number[] = [];
  types: number[] = [];
  /** When the last one came, by the server's clock. */
  heardAt = 0;

  constructor() {
    GSMIns.onRecord(HornMessageGS2C, this, ({ noticeid, noticePara }) =>
      BulletManager.addBroadcastById(noticeid, noticePara),
    );
  }
}

/** The notices that wait to run across the screen. */
export class BulletManager {
  static get priorityList(): number[] {
    return single(Queue).priorityList;
  }
  static get infos(): string[] {
    return single(Queue).infos;
  }
  static get noticeid(): number[] {
    return single(Queue).noticeid;
  }
  static get types(): number[] {
    return single(Queue).types;
  }

  /** From now on the server's notices are heard. */
  static init(): void {
    single(Queue);
  }

  static addBroadcastById(id: number, noticePara: readonly string[]): void {
    const row = id === 0 ? undefined : VQNoticeTbl.getCfg(id);
    if (!row) return;
    const text = StringUtils.replaceModelByNoticeType(row.text, noticePara, id);
    BulletManager.addBroadcast(BroadcastKind.Marquee, text, true, false, row.addtext, row.type, id);
  }

  /** `inChat` also writes it among the system's lines; `first` puts it before all others. `text` is markup. */
  static addBroadcast(
    _kind: BroadcastKind,
    text: string,
    inChat: boolean,
    first: boolean,
    addtext?: string | null,
    type = 0,
    id = 0,
  ): void {
    const queue = single(Queue);
    BulletManager.dropOld();
    queue.heardAt = ServerTime.serverTime;
    const priority = first ? Infinity : (VQNoticeTbl.getCfg(id)?.priority ?? 0);
    const info = text + (addtext ?? "");
    const behind = queue.priorityList.findIndex((other) => other < priority);
    const at = behind < 0 ? queue.infos.length : behind;
    queue.priorityList.splice(at, 0, priority);
    queue.infos.splice(at, 0, info);
    queue.noticeid.splice(at, 0, id);
    queue.types.splice(at, 0, type);
    if (queue.infos.length > MOST_WAITING) BulletManager.delNonSpecialNotice();
    if (inChat) ChatManager.ins.sendSysChat(info);
    timer.callLater(queue, BulletManager.show);
  }

  /** The next one to run; it leaves the queue. */
  static next(): string | undefined {
    BulletManager.dropOld();
    const { priorityList, infos, noticeid, types } = single(Queue);
    for (const list of [priorityList, noticeid, types]) list.shift();
    return infos.shift();
  }

  static delNonSpecialNotice(): void {
    const { priorityList, infos, noticeid, types } = single(Queue);
    const nickname = DC.getNickname();
    for (let at = infos.length - 1; at >= 0; at--) {
      const isOwn = nickname !== "" && infos[at].includes(nickname);
      if (isOwn || SPECIAL.includes(noticeid[at])) continue;
      for (const list of [priorityList, infos, noticeid, types]) list.splice(at, 1);
    }
  }

  static getNotvieList(noticetype: number): string[] {
    const { infos, types } = single(Queue);
    return infos.filter((_, at) => types[at] === noticetype);
  }

  /** [the text before its last digits, those digits], or the text alone. */
  static splitEndDigit(text: string): string[] {
    return ChatManager.ins.splitEndDigit(text);
  }

  private static dropOld(): void {
    const { heardAt, priorityList, infos, noticeid, types } = single(Queue);
    if (ServerTime.serverTime - heardAt <= OLD_SECONDS) return;
    for (const list of [priorityList, infos, noticeid, types]) list.length = 0;
  }

  private static show(): void {
    if (!FGUIManager.ins.getActivePanel(UINameConst.VQNoticeView.uiName))
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQNoticeView, { mustTopLayer: true });
  }
}
