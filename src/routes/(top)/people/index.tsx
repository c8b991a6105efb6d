export { PeopleRoute as default } from '#/account/people/PeopleScreen';
