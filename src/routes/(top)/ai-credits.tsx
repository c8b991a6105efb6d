export { AiCreditsScreen as default } from '#/review/credits/AiCreditsScreen';
