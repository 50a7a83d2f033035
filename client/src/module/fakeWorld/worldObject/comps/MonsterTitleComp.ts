import { uiRoot } from "../../../../../../engine";
import { UI_MonsterTitle } from "../../../../../res/ui/VQExploreScene";
import { VQMonsterTitleTbl } from "../../../../tbl";
import { FakeWorldLayerTypeEm } from "../../FakeWorldDefines";
import { world } from "../../scope";
import { BaseComp } from "../BaseComp";
import type { MonsterTitleData } from "../WorldObjectData";

/** It stands over the monster's bar. */
const GAP = 50;
/** In the room of the screens: above it is written how far the player has come. */
const HIGHEST = 592;

/** Tells of a monster that it is no plain one: its title, and its level where that is known. */
export class MonsterTitleComp extends BaseComp<MonsterTitleData> {
  private sign: UI_MonsterTitle | undefined = undefined;

  override init(data: MonsterTitleData): void {
    super.init(data);
    const row = VQMonsterTitleTbl.getCfg(data.id);
    if (!row) return;
    const title = data.level ? `${data.level}级 ${row.titleName}` : row.titleName;
    this.sign = UI_MonsterTitle.create().set({ title, visible: false });
    world().getLayer(FakeWorldLayerTypeEm.PopInfo).addChild(this.sign);
  }

  override update(): void {
    const { owner, sign } = this;
    if (!sign?.parent) return;
    const above = (owner.data.skin?.height ?? 0) * owner.scale + GAP;
    const highest = uiRoot.localToNode(sign.parent, 0, HIGHEST).y;
    const isBeaten = owner.data.skin?.playOnceAutoDestroy;
    // Of one who stands farther up it would hang in the air.
    const visible = owner.visible && !isBeaten && owner.y - GAP > highest;
    sign.set({ visible, x: owner.x, y: Math.max(owner.y - above, highest) });
  }

  override clear(): void {
    this.sign?.dispose();
  }
}
