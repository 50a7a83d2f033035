import { eCmdType, fromJson } from "../../../message/commands";
import { PopupType } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ask, isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import type { UIInfo } from "../../manager/FGUI/UIInfo";
import { single } from "../../single";
import { VQAdventureTbl } from "../../tbl";
import { AdventureType } from "./rules";

export interface AdventureOutcome {
  isLucky: boolean;
  dice: number[];
  /** Shows what it has left behind, which is in the stock already. */
  showGain(): void;
}

const views = () => ({
  [AdventureType.Dice]: UINameConst.VQAdventure101View,
  [AdventureType.Gift]: UINameConst.VQAdventure102View,
  [AdventureType.Locks]: UINameConst.VQAdventure103View,
  [AdventureType.Chest]: UINameConst.VQAdventureChestView,
  [AdventureType.Choice]: UINameConst.VQAdventureSelectView,
});

/** Plays one encounter at a time: first what is said, then its own screen, then the server's word. */
export class VQAdventureMgr {
  static get ins(): VQAdventureMgr {
    return single(VQAdventureMgr);
  }

  /** The row that is played. */
  private current = 0;
  /** How many of it lay in the bag as it began. */
  private held = 0;

  constructor() {
    const { REQUEST_ADVENTURE, VQ_ADVENTURE_CLOSED } = EventName;
    const onFailed = () => E.ins.event(VQ_ADVENTURE_CLOSED);
    E.ins.on(REQUEST_ADVENTURE, this, () => this.answer(1, ({ showGain }) => showGain(), onFailed));
  }

  /** The server has not said yet what the last answer wins: until then the encounter lies in the bag. */
  get isAnswering(): boolean {
    return isAsking(this, eCmdType.adventureOpera);
  }

  /** It has left the bag. So it has when the answer to the player's is lost. */
  get isPlayed(): boolean {
    return this.inBag < this.held;
  }

  private get inBag(): number {
    return DC.selfVo.bagData.adventureArr.find(({ id }) => id === this.current)?.num ?? 0;
  }

  play(id: number): void {
    const row = VQAdventureTbl.getCfg(id);
    if (!row) return console.error(`There is no adventure ${id}`);
    this.current = id;
    this.held = this.inBag;
    const { dialogGroupId } = row;
    const told = EventName.DIALOG_VIEW_SHOW_COMPLETED;
    E.ins.off(told, this, this.onTold);
    if (!dialogGroupId) return this.open(row);
    E.ins.on(told, this, this.onTold);
    E.ins.event(EventName.START_POPUP, [PopupType.VQDialog, dialogGroupId]);
  }

  /** The player's answer; `onEnd` has none when it did not reach the server. */
  answer(
    choice: number,
    onOutcome: (outcome: AdventureOutcome) => unknown,
    onFailed?: () => unknown,
  ): void {
    const { current } = this;
    const request = { value: [current, choice] as [number, number], onFailed, about: `${current}` };
    ask(
      this,
      eCmdType.adventureOpera,
      request,
      ({ value2: [, , isLucky], value1: [, inv, dice] }) => {
        const delta = inv ? new InventoryAddGS2C().copydata(fromJson(inv)) : undefined;
        if (delta) DC.addInventoryToC(delta);
        onOutcome({
          isLucky: isLucky === 1,
          dice: fromJson(dice),
          showGain: () => {
            if (delta) E.ins.event(EventName.START_POPUP, [PopupType.Settlement, delta]);
            E.ins.event(EventName.VQ_ADVENTURE_CLOSED);
          },
        });
      },
    );
  }

  private onTold(groupId: number): void {
    const row = VQAdventureTbl.getCfg(this.current);
    if (!row || groupId !== row.dialogGroupId) return;
    E.ins.off(EventName.DIALOG_VIEW_SHOW_COMPLETED, this, this.onTold);
    this.open(row);
  }

  private open(row: VQAdventureTbl): void {
    const view: UIInfo = views()[row.type as AdventureType];
    FGUIManager.ins.createOrOpenPanel2(view, { args: row });
  }
}
