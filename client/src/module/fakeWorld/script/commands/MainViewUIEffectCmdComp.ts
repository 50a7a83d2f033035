/*
 * Plays a looping skeleton effect on the on-screen light layer, placed and scaled by a table row,
 * and disposes of it when the component is cleared.
 */
import { Skeleton, stage } from "../../../../../../engine";
import { VQExploreUiEffectTbl } from "../../../../tbl";
import { VQResUrlEm } from "../../../../VQDefines";
import { world } from "../../scope";
import type { RecordOf } from "../records";
import { CommandComp } from "./CommandComp";

/** Lays an effect over the scene, under the main screen's controls, for as long as its object lives. */
export class MainViewUIEffectCmdComp extends CommandComp<RecordOf<"mainViewUIEffectCmd">> {
  private effect: Skeleton | undefined = undefined;

  override clear(): void {
    super.clear();
    this.effect?.dispose();
  }

  protected override run(): void {
    const row = VQExploreUiEffectTbl.getCfg(this.data.cfgId);
    if (!row) return console.error(`VQExploreUiEffect has no row ${this.data.cfgId}`);
    const [x, y] = row.relPosition;
    // A second run replaces the effect, so two never overlap.
    this.effect?.dispose();
    this.effect = new Skeleton(VQResUrlEm.exploreEffectUrl + row.url);
    this.effect.mouseEnabled = false;
    // The row's position is a part of the stage: 0.5 on a stage 1000 wide gives x 500. It is
    // worked out once per run.
    this.effect.setXY(x * stage.width, y * stage.height);
    this.effect.setScale(row.isMirror ? -row.scale : row.scale, row.scale);
    world().lightSprite.onScreen.addChild(this.effect).play(0, true);
  }
}
