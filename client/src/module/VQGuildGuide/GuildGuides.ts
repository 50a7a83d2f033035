import { VQModelGuideGuildType } from "../../../message/enums";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { single } from "../../single";
import { VqMouldGuildMgr } from "../VQNoviceGuide/VqMouldGuildMgr";
import { VQGuideCreatGuild } from "./VQGuideCreatGuild";
import { VQGuideRadarGuild } from "./VQGuideRadarGuild";
import { VQGuideStarGuild } from "./VQGuideStarGuild";

const { Start, Creat, Radar } = VQModelGuideGuildType;

/**
 * Gives the manager its guides, and wakes them when the player comes to the guild's map. They come
 * with the map's controls, which make this.
 */
export class GuildGuides {
  static get ins(): GuildGuides {
    return single(GuildGuides);
  }

  constructor() {
    const { ins } = VqMouldGuildMgr;
    ins.make = (type) => {
      if (type === Start) return new VQGuideStarGuild();
      if (type === Creat) return new VQGuideCreatGuild();
      return type === Radar ? new VQGuideRadarGuild() : undefined;
    };
    E.ins.on(EventName.VQ_GUILD_WORLD_VIEW_OPENED, ins, ins.begin);
  }
}
