/** The classes behind the kit's parts that fill themselves. Each binds itself as it loads. */
import { UIProgressBar } from "../../../../engine";
import { StringUtils } from "../../utils/StringUtils";
import "./VQClaimButton";
import "./VQCost";
import "./VQCountdown";
import "./VQEmptyList";
import "./VQPriceButton";
import "./VQPurchaseButton";
import "./VQRankList";

UIProgressBar.writeNumber = StringUtils.convertNum;
