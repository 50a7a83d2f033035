import type { UIObject } from "../../../../engine";
import { type FUIBase, offer } from "../../manager/FGUI";
import type { MapEvent } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { whyNoShare } from "./rules";
import { VQGuildRuinHuntMgr } from "./VQGuildRuinHuntMgr";

/** Why there is nothing to tell the guild of the player's own ruin; empty where somebody could mind it. */
function whyUnshared(event: MapEvent): string {
  if (event.byHelpName) return "有人替你看着，放心";
  return whyNoShare(event.isOver, VQGuildRuinHuntMgr.ins.isGathering(event));
}

/** The button that tells the guild of the ruin, unless he has just told of one. */
export function offerShare(
  view: FUIBase,
  button: UIObject,
  ruinOf: () => MapEvent | undefined,
): void {
  const { ins } = VQGuildRuinHuntMgr;
  const whyNot = () => {
    const ruin = ruinOf();
    const wait = Math.ceil(ins.shareWait);
    return (ruin && whyUnshared(ruin)) || (wait > 0 ? `${wait}秒后再分享` : "");
  };
  offer(view, button, whyNot, () => ins.share(ruinOf()?.guid ?? ""));
}
