/*
 * Offers a sheet of fixed phrases that the opener shows and hides. A press on a phrase closes the
 * sheet and sends the words through the ordinary team chat.
 */
import { releaseOwner, type UIButton, type UIList, type UIObject } from "../../../../../engine";
import { enumChatType } from "../../../../message/enums";
import type { PhraseItem } from "../../../../res/ui/VQTeamHall";
import { ChatManager } from "../../../manager/ChatManager";
import { hideBeside } from "../../../tools/hideBeside";

const PHRASES = [
  "我好了，出发吧",
  "等我一下，鞋带开了",
  "我换只灵兽",
  "队长，换换站位？",
  "打不过就说请",
  "谁带了汤？",
];

/** Ready-made words for the team. */
export class VQTeamQuickSpeech {
  constructor(
    private readonly sheet: UIObject,
    list: UIList<PhraseItem>,
    opener: UIButton,
  ) {
    opener.onClick(this, () => (sheet.visible = !sheet.visible));
    // A press elsewhere closes the sheet too.
    hideBeside(this, sheet, opener);
    // The phrases stay the same, so the cells are filled once, here.
    list.setData(PHRASES, (phrase, cell) => {
      cell.m_title.text = phrase;
      cell.setClick(() => this.say(phrase));
    });
  }

  onDestroy(): void {
    releaseOwner(this);
  }

  private say(phrase: string): void {
    this.sheet.visible = false;
    ChatManager.ins.sendChat(enumChatType.team, phrase);
  }
}
