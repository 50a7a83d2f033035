import { single } from "../../../src/single";
import { GameSocketManager } from "../../manager/GameSocketManager";
import { CLOSENOTICE, LoginE, OPEN_NOTICE } from "../event/LoginE";
import { NoticeView } from "../view/NoticeView";
import { LoginFiles } from "../vo/LoginFiles";
import { type Notice, noticesOf } from "../vo/noticeData";

/** Fetches the notices, and opens their board. */
export class NoticeViewCtrl {
  static get ins(): NoticeViewCtrl {
    return single(NoticeViewCtrl);
  }

  static getNoticeByGroup(group: number): Notice[] {
    return noticesOf(group);
  }

  private view: NoticeView | undefined;
  /** The service has answered, be it that there are none. */
  private haveCome = false;

  init(): void {
    LoginE.ins.on(OPEN_NOTICE, this, this.open).on(CLOSENOTICE, this, this.onNotices);
    GameSocketManager.ins.requestNotice();
  }

  /** When an answer has brought no notices it asks again: the network may have been down. */
  private open(): void {
    if (globalThis.LoginNoticeData?.length === 0) GameSocketManager.ins.requestNotice();
    this.view ??= new NoticeView();
    this.view.init(this.haveCome);
    this.view.popup();
  }

  /** Some name by a number what the client holds, and that may have stayed away with the network. */
  private async onNotices(): Promise<void> {
    this.haveCome = true;
    await LoginFiles.ins.load();
    if (this.view?.isOpen) this.view.init();
  }
}
