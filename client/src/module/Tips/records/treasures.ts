import type { OneArtifactData } from "../../../../message/game/OneArtifactData";
import { EventName } from "../../../manager/EventName";
import { TipsDataBase } from "../TipsDataBase";

export class VQTipsArtifactData extends TipsDataBase {
  readonly eventName = EventName.VQ_TIPS_ARTIFACT_MAX_LEVEL;
  id = 0;
  /** The player's own; without it the artifact shows at its top level. */
  artifact: OneArtifactData | null = null;

  override reset(): void {
    this.id = 0;
    this.artifact = null;
  }
}

export class VQAntiqueShardChangeData extends TipsDataBase {
  readonly eventName = EventName.VQ_ANTIQUE_SHARD_CHANGE;
  /** The artifact or magic weapon whose fragments are wanted. */
  id = 0;
  /** The count that the window starts with. */
  defaultNum = 0;

  override reset(): void {
    this.id = this.defaultNum = 0;
  }
}

export class VQLoongLvUpData extends TipsDataBase {
  readonly eventName = EventName.VQ_LOONG_LVUP;
}

export class VQLoongMainData extends TipsDataBase {
  readonly eventName = EventName.VQ_LOONG_MAIN;
}
