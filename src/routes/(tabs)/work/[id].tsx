export { SubmissionScreen as default } from '#/review/submission/SubmissionScreen';
