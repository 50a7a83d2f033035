import { eCmdType } from "../../../message/commands";
import { ask } from "../../manager/ask";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { single } from "../../single";
import type { ItemPair } from "../../tbl";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";

export interface StaffMail {
  to: string;
  title: string;
  text: string;
  reward: ItemPair[];
}

/** The operators' commands. The server carries them out for the accounts that it has marked. */
export class GM_Ctr {
  static get ins(): GM_Ctr {
    return single(GM_Ctr);
  }

  /** Only offers them: whose commands are carried out is the server's decision. */
  canUseGM = false;

  /** The hero explores by himself, until a tester's one-key run needs the screen. */
  get isAutoExplore(): boolean {
    return VQAutoExploreMgr.ins.autoBtnState;
  }
  set isAutoExplore(on: boolean) {
    if (on !== this.isAutoExplore) VQAutoExploreMgr.ins.switchButton(on);
  }

  /** Opens only once the server has said that this account may. */
  openPage(): void {
    ask(this, eCmdType.gm, { strvalue: ["hello"] }, () => {
      this.canUseGM = true;
      FGUIManager.ins.createOrOpenPanel(UINameConst.VQGMPage);
    });
  }

  give(owner: object, pairs: ItemPair[], done: (text: string) => void): void {
    send(owner, `give ${JSON.stringify(pairs)}`, done);
  }

  mail(owner: object, mail: StaffMail, done: (text: string) => void): void {
    send(owner, `mail ${JSON.stringify(mail)}`, done);
  }
}

const send = (owner: object, line: string, done: (text: string) => void) =>
  ask(owner, eCmdType.gm, { strvalue: [line] }, ({ value1 }) => done(value1[1]));
