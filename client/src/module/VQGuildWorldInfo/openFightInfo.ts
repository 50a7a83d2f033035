import { slgMonsterType } from "../../../message/enums";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildWorldMonsterTbl } from "../../tbl";
import type { FightReport } from "../VQGuildWorld/mgr/VQGuildFightInfoMgr";

const views = UINameConst;

/** A pig tells how far one has come, spoils are fetched, and of a lost fight one sees the course. */
export function openFightInfo({ guid, mowuId, invStr, invStr1 }: FightReport): void {
  const isPig = VQGuildWorldMonsterTbl.getCfg(mowuId)?.type === slgMonsterType.goldenPig;
  const options = { args: guid, isCloseOther: false };
  const { ins } = FGUIManager;
  if (isPig) ins.createOrOpenPanel2(views.VQGuildWorldInfoContentView3, options);
  else if (invStr || invStr1) ins.createOrOpenPanel2(views.VQGuildWorldInfoContentView4, options);
  else ins.createOrOpenPanel2(views.VQGuildWorldInfoContentView2, options);
}
