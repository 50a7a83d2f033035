import { CustomIndexEm, CustomKey, VQModelGuideType } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { single } from "../../single";

const PLACE = [CustomIndexEm.Tessel, CustomKey.mouldGuideFinish] as const;

interface GuideFlag {
  guideType: VQModelGuideType;
  flag: number;
}

/** @standIn The guild's guides: none ever runs, but their flags are kept. */
export class VqMouldGuildMgr {
  static get ins(): VqMouldGuildMgr {
    return single(VqMouldGuildMgr);
  }

  curGuideType = VQModelGuideType.NONE;

  get isGuide(): boolean {
    return this.curGuideType !== VQModelGuideType.NONE;
  }

  getFlag(guideType: VQModelGuideType): number {
    return storedFlags().find((one) => one.guideType === guideType)?.flag ?? 0;
  }

  setFlag(guideType: VQModelGuideType, flag: number): void {
    const others = storedFlags().filter((one) => one.guideType !== guideType);
    DC.setCustomData(...PLACE, [...others, { guideType, flag }]);
  }
}

function storedFlags(): GuideFlag[] {
  return DC.getCustomData<GuideFlag[]>(...PLACE) ?? [];
}
