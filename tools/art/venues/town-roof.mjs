// The twelve decorations of the roof above the town, from back to front. A thing that is restored has one function for both states, with a flag "old".
import {seed,rnd,times,each,sin,cos,lerp,pt,lit,M,G,lin,rad,DOWN,ACROSS,body,round,path,line,oval,fade,at,blur,clip,stamp,poly,curve,sag,trace,scatter,blob,heart,
  plan,ring,tube,drum,turned,shrub,weeds,vine,litter,rose,petals,cloth,bow,glow,lantern} from './shapes.mjs';
import {head,hand,arm,clasped,suit} from './people.mjs';
import {X,WIDE,FLOOR,R,TANGERINE,MAGENTA,SLATE,STONE,BRICK,TEAL,GREEN,DUSK,box,arch,arc,disc,lamplight,shade,stands,scale,bract,blooms,bulb} from './town-roof-ground.mjs';
export {scenery} from './town-roof-ground.mjs';
const HOLE='#48284C', INDIGO=['#94A4F4','#5058BC','#303484','#201C58'], WORN=['#FFE8C4','#E8C0A0','#B0848C','#684860'], FADED=['#D8A8A4','#A87890','#785078','#4C3054'], PLUM=['#9458B8','#602C88','#3C1C64','#281048'],
  ROSEWOOD=['#FFB48C','#D8748C','#84448C','#542468'], IVORY=['#FFFFFF','#FFF4E4','#E4B8C8','#8C5078'];
const TX=670, FOOT=968, CLOCK=[TX,724], DIAL=142, STAGE=[TX,1062], HIGH=58; // the tower's middle and foot; the stage before it
const quaver=(x,y,k,m=M.gold)=>at(x,y,k,path('M-2 4V-20L16-24V0a6 5 0 1 1-3-4V-15L1-12V4a6 5 0 1 1-3-4Z',m[1],m[3],1.4));

// ---------- the deck: boards that fan out from the stage, and a keyboard to walk up
const way=(t,across)=>{const w=lerp(112,66,t);return [lerp(470,TX,t*t*(3-2*t))+across*w,lerp(1512,1176,t**.88)+across*w*.2*sin(t*180)]};
const strip=(s,t,a,b)=>poly([...trace(q=>way(lerp(s,t,q),a),Math.ceil((t-s)*20)+1),...trace(q=>way(lerp(t,s,q),b),Math.ceil((t-s)*20)+1)]);
const boards=()=>{const F=ring(TX,1030);return clip(disc(FLOOR),each(60,i=>path(poly([F(0,0),F(1400,i*6),F(1400,i*6+6)]),lit(ROSEWOOD,(i%2?.3:.44)+rnd(-.03,.03)),ROSEWOOD[2],1.6)
    +line(each(3,j=>{const r=340+j*280+i%2*140;return poly([F(r,i*6),F(r,i*6+6)],'')}),ROSEWOOD[2],1.6))
  +oval(380,1060,520,260,rad([[0,'#FFC070',.75],[1,'#FFA060',0]]))+box(-150,1200,1380,320,lin([[0,SLATE[2],0],[1,SLATE[2],.5]],DOWN))+line(disc(FLOOR-9),M.gold[2],7)+line(disc(FLOOR-10),M.gold[1],3))};
const puddle=(x,y,a)=>path(blob(x,y,a,a*.3,8,.22),lin(['#FFD890','#F8849C','#A864B4'],DOWN),FADED[2],2.5)+line(`M${x-a*.4} ${y-3}h${a*.5}m-14 9h${a*.4}`,'#FFF0D0',2.5,.8);
// A kite that has fallen on the roof.
const kite=(x,y)=>{const p=[[0,-62],[52,-10],[0,66],[-52,-10]],tail=t=>[3+t*150,57+26*sin(t*540)],m=['#F4B8A0','#C87C84','#8C5478','#583858'];return blur(4,.3,at(x+12,y+8,[1,.62],path(poly(p),DUSK),-38))
  +at(x,y,[1,.66],each(4,i=>path(poly([[0,-10],p[i],p[(i+1)%4]]),i%2?lit(m,.72):lit(WORN,.62),m[3],2.4))+tube('M0-62V66M-52-10H52',3,M.drift)+path('M18 14l14 6-6 14-8-6-6 8Z',HOLE,m[3],1.5),-38)
  +line(curve(trace(t=>[x+tail(t)[0]+24,y+tail(t)[1]*.6],14)),m[3],2.2)+each([.25,.55,.85],(t,i)=>bow(x+tail(t)[0]+24,y+tail(t)[1]*.6,.62,i%2?M.faded:[m[0],m[1],m[2],m[3]],i*50-40))};
const deck={
  before:()=>clip(disc(FLOOR),line(each(9,j=>`M-150 ${950+j*66}h1380`+each(6,i=>`M${-100+i*250+j%2*120} ${950+j*66}l${(i-2.5)*7} 66`)),FADED[2],2,.45)
    +each([[700,1400],[1090,1270],[-30,1230]],([x,y],i)=>at(x,y,[1,.5],box(-46,-26,96,72,FADED[3])+path('M-48-36H48V20Q40 34 26 36H-48Z',lin([lit(i%2?M.drift:FADED,.8),lit(i%2?M.drift:FADED,.4)]),FADED[3],2.5)+path('M48 20Q40 34 26 36Q34 22 48 20Z',FADED[0],FADED[3],2)+each([[-38,-26],[38,-26],[-38,26]],([u,v])=>oval(u,v,3.4,4.4,FADED[3])),rnd(-9,9))))+kite(410,1196)
    +puddle(560,1290,92)+puddle(470,1372,44)+puddle(690,1226,40)+each([[440,1130],[660,1470],[1110,1190],[-60,1290],[640,1340]],p=>weeds(...p,.75))+litter(22,540,1300,480,150),
  boards,
  keys:()=>clip(disc(FLOOR),line(strip(0,1,-1,1),M.gold[3],14)+line(strip(0,1,-1,1),M.gold[1],9)+each(14,i=>path(strip(i/14,(i+1)/14,-1,1),lin([IVORY[0],IVORY[1],'#F4D4D4'],ACROSS),IVORY[3],1.8))
    +each([1,2,4,5,6,8,9,11,12,13],i=>path(strip((i-.28)/14,(i+.28)/14,-1,.16),PLUM[2],PLUM[3],2)+line(poly([way((i+.12)/14,-.9),way((i+.12)/14,.06)],''),PLUM[0],2)))};

// ---------- the balustrade, and the lamps on its piers
const PIERS=[84,108,130,146,196,206,230,252,276], RIM=WIDE-4;
const balustrade=old=>{seed(21);const m=old?WORN:STONE,rail=(a,b)=>tube(curve(arc(R,RIM,a,b,66)),12,m),isGap=a=>old&&(a>196&&a<206||a>131&&a<145||a>236&&a<250);
  return each(times(84,(_,t)=>lerp(84,276,t)).sort((a,b)=>cos(a)-cos(b)),(a,i)=>isGap(a)&&i%3?'':stamp(`baluster${+old}${+isGap(a)}`,()=>turned(0,0,[[8,0],[5,7],[10,20],...isGap(a)?[[6,30]]:[[4,46],[7,62]]],m),...R(RIM,a)))
    +(old?rail(84,130)+rail(146,196)+rail(206,235)+rail(252,276)+tube(curve(trace(sag(R(RIM,196,66),R(RIM,206,66),20))),3,M.drift):rail(84,276))
    +each(PIERS,a=>at(...R(RIM,a,-6),1,box(-15,-80,30,80,round(m),m[3])+box(-20,-89,40,11,body(m),m[3])+(old?weeds(6,4,.6):'')))};
// Along the near edge it is low and of iron, so that it hides nothing.
const cresting=old=>each(times(53,(_,t)=>lerp(-82,82,t)).sort((a,b)=>Math.abs(b)-Math.abs(a)),a=>{const m=old?M.rust:M.gold;
  return old&&(rnd()<.4||a>4&&a<32)?'':stamp('crest'+old,()=>tube(heart(0,-13,14)+'M19 0v-26',2.4,m)+oval(19,-29,3.5,3.5,m[0],m[3],1.4),...R(WIDE,a),[Math.max(.25,cos(a)),1],old?rnd(-16,16):0)});
const railing={before:()=>balustrade(1)+cresting(1), stone:()=>balustrade(0), hearts:()=>cresting(0),
  lamps:()=>each(PIERS,a=>at(...R(RIM,a,82),1,turned(0,0,[[10,0],[4,8],[7,16]],M.gold)+bulb(0,-30,16)))};

// ---------- the tower
const keep=old=>{seed(31);const wall=old?FADED:PLUM,stone=old?WORN:STONE,slate=old?M.faded:INDIGO,trim=old?M.rust:M.gold,top=540-FOOT;
  const cap=`M-212 ${top}C-150 ${top-26}-172 ${top-126}-46 ${top-146}H46C172 ${top-126} 150 ${top-26} 212 ${top}Z`,pilaster=x=>each(12,j=>box(x-(j%2?15:20),top+14+j*34.5,j%2?30:40,34.5,body(stone),stone[3],1.8));
  return blur(8,.3,path(`M480 ${FOOT}H890L1060 1110H620Z`,DUSK))+at(TX,FOOT,1,path(`M190 0V${top}l38-22V-26Z`,wall[3],wall[3])+box(-190,top,380,-top,lin([wall[0],wall[1],wall[2]],[0,0,1,.7]),wall[3],3)
    +line(each(21,j=>`M-190 ${-j*20}h380`+each(8,i=>`M${-170+i*46+j%2*23} ${-j*20}v-20`)),wall[2],1.6,.7)+each(26,()=>fade(.3,box(-168+Math.floor(rnd(0,7))*46,-18-Math.floor(rnd(0,10))*40,42,16,wall[0])))
    +(old?each([[-120,-50],[110,-390],[90,-40]],p=>path(blob(...p,38,22,8,.25),M.rust[0],wall[3],2)):'')+pilaster(-178)+pilaster(178)+fade(.35,box(-190,top,380,34,DUSK))
    +path(`M212 ${top}l26-22C180 ${top-50} 190 ${top-136} 46 ${top-146}Z`,slate[3],slate[3])+path(cap,slate[2])
    +clip(cap,each(8,j=>each(17,i=>old&&(j>1&&j<5&&i>3&&i<6+j%2||j==3&&i>10&&i<13)?scale((i-8+j%2/2)*26,top+6-j*20,26,32,HOLE):scale((i-8+j%2/2)*26,top+6-j*20,26,32,lit(slate,.78-i*.04+j*.015+rnd(-.06,.06)),slate[2]))))
    +line(cap,slate[3],3)+each([-1,1],d=>tube(`M${d*208} ${top-2}C${d*148} ${top-28} ${d*170} ${top-124} ${d*46} ${top-145}`,6,trim))
    +box(-208,top+8,416,13,lit(stone,.3),stone[3])+box(-220,top-6,440,16,lin(stone.slice(0,3),DOWN),stone[3],2.5)
    +path(arch(0,top-8,48,116),body(stone),stone[3],2.5)+path(arch(0,top-12,35,99),old?HOLE:lin([PLUM[3],PLUM[1]],DOWN),stone[3],2)+box(-54,top-154,108,12,body(stone),stone[3])
    +(old?tube(`M-38 ${top-70}l76 26M-38 ${top-30}l76-22`,9,M.drift)+tube(`M0 ${top-154}q0-24 22-36`,4,trim)+vine(t=>[-180+14*sin(t*600),-t*300],26,G.dry)+weeds(150,top-4,.8)
      :turned(0,top-156,[[24,0],[9,14],[4,34]],trim)+path(heart(0,top-204,20),body(trim),trim[3],2.5)))};
const tower={before:()=>keep(1), walls:()=>keep(0),
  bell:()=>at(TX,436,1,glow(0,40,50)+line('M0-4V14',M.gold[3],4)+oval(0,66,7,7,M.gold[2],M.gold[3],2)+path('M-27 62Q-17 52-17 32C-17 6 17 6 17 32Q17 52 27 62Q0 70-27 62Z',round(M.gold),M.gold[3],2.5))};

// ---------- its clock
const NUMERALS=['XII','I','II','III','IV','V','VI','VII','VIII','IX','X','XI'];
const numeral=(text,c)=>{const width=s=>s=='I'?7:14;let x=-[...text].reduce((a,s)=>a+width(s),0)/2;
  return line(each([...text],s=>{const u=x+width(s)/2;x+=width(s);return {I:`M${u}-12v24`,V:`M${u-4.5}-12l4.5 24 4.5-24`,X:`M${u-4.5}-12l9 24m0-24l-9 24`}[s]}),c,3.8)};
const pointer=(turn,l,m)=>at(0,0,1,path(`M-4 20L-5 ${30-l}H5L4 20Z`,m[2],m[3],2)+at(0,16-l,[1,-1],path(heart(0,0,16),body(m),m[3],2)),turn);
const dial=old=>{const trim=old?M.rust:M.gold,ink=old?FADED[2]:PLUM[2];
  return at(...CLOCK,1,(old?'':glow(0,0,270,'#FFB850',.75))+fade(.4,oval(7,9,DIAL+20,DIAL+20,DUSK))+oval(0,0,DIAL+18,DIAL+18,body(trim),trim[3],3)+each(36,i=>oval((DIAL+9)*sin(i*10),(DIAL+9)*cos(i*10),4,4,trim[0],trim[2],1.2))
    +oval(0,0,DIAL,DIAL,old?body(WORN):rad([[0,'#FFFFF4'],[.6,'#FFF4C4'],[1,'#FFC868']]),trim[3],3)+each([90,132],r=>oval(0,0,r,r,'none',trim[2],2.5))
    +each(NUMERALS,(text,i)=>old&&i%4==1?'':at(111*sin(i*30),-111*cos(i*30),1,numeral(text,ink),i*30))
    +(old?path('M20-20L70-112 92-86 122-62 84-44 96-14Z',HOLE,trim[3],2)+path('M-118 40L-70 30-84 62-60 96-100 88Z',HOLE,trim[3],2)+line('M20-20L-30-60-44-124M20-20L44 50 30 90 52 128M-70 30L-20 10',FADED[3],2)
      +pointer(172,112,M.rust)+pointer(200,76,M.rust)+oval(0,0,11,11,body(trim),trim[3])+weeds(-60,-140,.6):''))};
const clock={before:()=>dial(1), face:()=>dial(0),
  sun:()=>at(...CLOCK,1,fade(.55,each(16,i=>at(0,0,1,path(`M-9-30Q-12-56 0 ${i%2?-68:-84}Q12-56 9-30Z`,i%2?M.gold[1]:TANGERINE[1]),i*22.5)))),
  hands:()=>at(...CLOCK,1,pointer(56,112,MAGENTA)+pointer(-54,82,MAGENTA)+oval(0,0,15,15,body(M.gold),M.gold[3])+oval(-4,-5,4,3,'#FFFFFF'))};

// ---------- the dovecote
const dove=(x,y,k,m=IVORY,nod=0)=>at(x,y,k,line('M-2 0v-7M4 0v-7',TANGERINE[2],2)+path(`M-28-22L-14-18Q0-22 3-28C2 ${-42+nod} 20 ${-42+nod} 19 ${-28+nod/2}Q22-6 0-5Q-14-6-29-14Z`,body(m),m[3],1.8)
  +path('M6-20Q-2-6-18-16Q-6-24 6-20Z',lit(m,.25),m[3],1.2)+path(`M18 ${-34+nod}l7 3-7 2Z`,TANGERINE[1],TANGERINE[3],1)+oval(13,-33+nod,1.6,1.6,DUSK));
const cote=old=>{const wall=old?M.drift:IVORY,roof=old?FADED:TEAL,cone='M-70-206Q-24-226 0-276Q24-226 70-206Q0-176-70-206Z';
  return turned(0,0,[[24,0],[11,14],[8,60],[10,100],[26,120]],wall)+drum(0,-118,64,7,old?wall:TEAL)+drum(0,-128,50,76,wall)
    +each([[-32,-122,8],[0,-112,12],[32,-122,8]],([x,y,r])=>path(arch(x,y-8,r,36),old?HOLE:lamplight(),wall[3],2))+path(cone,round(roof),roof[3],2.5)
    +clip(cone,line(each(4,j=>`M${-77+j%2*7} ${-206-j*14}`+'q7 12 14 0'.repeat(11)),roof[2],1.8)+(old?path(blob(14,-218,20,13,7,.3),HOLE):''))+(old?tube('M-40-150l70 18',7,M.drift):oval(0,-281,7,7,body(M.gold),M.gold[3],2))};
const dovecote={before:()=>stands(978,1108,1,at(0,0,1,cote(1),7))+weeds(962,1114,.9), house:()=>stands(978,1108,1,cote(0)),
  doves:[0,0,0,5,0,5].map((nod,i)=>()=>dove(918,1000,1,IVORY,nod)+dove(1036,1002,[-1,1],IVORY,i==1?5:0)+dove(1040,1146,[-1.1,1.1],IVORY,nod)+dove(984,1148,1.1,IVORY,i==2?5:0))};

// ---------- Mateo's stall, at the head of the stairs
const loaf=(x,y,k=1,turn=0)=>at(x,y,k,path('M-22 0C-26-22 26-22 22 0Q0 8-22 0Z',body(M.wood),M.wood[3],1.8)+line('M-12-6l5-7M-2-5l5-8M8-4l5-7','#FFF0C8',2.5),turn);
const hut=old=>{seed(51);const wall=old?M.drift:TEAL,roof=old?FADED:SLATE,brick=old?M.faded:BRICK,cap='M-122-176L-92-236H84L112-176Z';
  return blur(6,.34,path('M-100 0L140-26 250 40 10 66Z',DUSK))+box(-84,-280,36,60,round(brick),brick[3])+line('M-84-264h36m-36 14h36M-66-264v14',brick[2],1.8)+(old?'':box(-89,-290,46,12,body(STONE),STONE[3]))
    +path('M100 0V-180l42-24V-26Z',lit(wall,.05),wall[3])+path('M110-8V-120q11-24 23-14V-22Z',old?HOLE:MAGENTA[2],wall[3],2)+box(-108,-180,208,180,body(wall),wall[3],2.5)+line(each(9,i=>`M${-87+i*21} 0v-178`),wall[2],1.6)
    +path('M112-176L84-236 150-202Z',roof[2],roof[3])+path(cap,roof[2])+clip(cap,each(4,j=>each(12,i=>scale(-122+i*22+j%2*11,-172-j*17,22,26,old&&j%3&&i>5&&i<9?HOLE:lit(roof,.8-i*.035+rnd(-.07,.07)),roof[2]))))+line(cap,roof[3],3)
    +box(-90,-156,172,92,old?HOLE:lamplight(),wall[3],3)+(old?tube('M-98-140L90-104M-96-84L88-128',13,M.drift)+weeds(-92,6)+weeds(84,6,.8)
      :line('M-88-104H80',M.wood[2],5)+each(5,i=>loaf(-68+i*32,-108,.66))+box(-116,-68,224,14,body(STONE),STONE[3])+each([-94,-28,38],x=>box(x,-44,50,32,lit(wall,.7),wall[3],1.6)+path(heart(x+25,-27,8),STONE[0])))};
const awning=()=>each(8,i=>{const m=i%2?IVORY:TANGERINE,a=-112+i*27,b=-132+i*31;return path(`M${a}-182h27L${b+31}-144h-31Z`,lin([m[1],m[0]],DOWN),m[2],1.2)+path(`M${b}-144h31v8a15.500 13 0 0 1-31 0Z`,lit(m,.4),TANGERINE[3],1.6)})
  +line('M-132-144L-112-182H104L116-144',TANGERINE[3],2.2)+oval(-4,-222,36,32,body(STONE),M.gold[3],3)+tube('M-20-208L4-228C16-246 30-226 16-212Q-4-200-24-212C-38-226-24-246-12-228L12-208',5.5,M.wood);
const puffs=()=>turned(0,0,[[26,0],[8,10],[8,44]],M.gold)+drum(0,-46,48,6,IVORY)+each(7,j=>each(7-j,i=>{const u=(i-(6-j)/2)*13;return oval(u,-50-j*15-u*u/170,9,9.5,rad(M.wood.slice(0,3),[.35,.3,.8]),M.wood[3],1.3)
  +((i+j)%3?'':oval(u,-54-j*15-u*u/170,6.5,4.5,MAGENTA[0]))}))+path(heart(0,-160,11),body(MAGENTA),MAGENTA[3],1.8);
const STALL=[176,1124];
const stall={before:()=>at(...STALL,1,hut(1)), hut:()=>at(...STALL,1,hut(0)), awning:()=>at(...STALL,1,awning()),
  bread:()=>at(...STALL,1,each([-72,-26],x=>loaf(x,-68,.9))+each([20,44,68],(x,i)=>path(`M${x-9}-78h18l-3 12h-12Z`,M.gold[2],M.gold[3],1.2)+oval(x,-82,11,9,body(i%2?IVORY:MAGENTA),MAGENTA[3],1.4)+oval(x,-92,3,3,M.red[1])))
    +stands(70,1176,1,each([-14,14,0],a=>loaf(a+6,-54,[1.7,.8],a-90))+turned(0,0,[[20,0],[26,18],[28,38]],M.gold)+line('M-24-10q24 12 48 0M-26-22q26 12 52 0',M.gold[2],2))+stands(304,1236,1.08,puffs())};

// ---------- the stage
const S=ring(...STAGE), BROAD=212, VELVET=['#E0409C','#A81C7C','#6C1464','#440C48'];
const crate=(x,y,w,turn=0)=>stands(x,y,1,at(0,0,1,path(`M${w/2} 0v-54l20-16v54Z`,M.drift[2],M.drift[3])+path(`M${-w/2}-54l20-16h${w}l-20 16Z`,M.drift[0],M.drift[3])+box(-w/2,-54,w,54,body(M.drift),M.drift[3],2.5)
  +line(`M${-w/2}-18h${w}m0-18h${-w}M${-w/2+9} 0v-54M${w/2-9} 0v-54`,M.drift[2],2),turn));
const stage={before:()=>crate(610,1060,110)+crate(626,1000,72,-5)+crate(740,1090,96)+stands(560,1120,1,tube('M-50 0L70-18M-30-22L84 6',11,M.drift))+weeds(800,1100),
  boards:()=>oval(TX,1128,370,150,rad([[0,'#FFD070',.85],[.55,'#FF9C50',.4],[1,'#FF8050',0]]))+shade(TX,1078,BROAD+10,92)+drum(...STAGE,BROAD,HIGH,VELVET,TANGERINE)+each(24,i=>path(poly([S(0,0,HIGH),S(BROAD-8,i*15,HIGH),S(BROAD-8,i*15+15,HIGH)]),i%2?'#FFE0A0':'#FFB458'))
    +line(each(27,(_,t)=>`M${pt(S(BROAD,lerp(-80,80,t),4))}v-48`),VELVET[3],3,.5)+tube(curve(arc(S,BROAD,-90,90,HIGH)),7,M.gold)+tube(curve(arc(S,BROAD,-90,90,2)),5,M.gold),
  steps:()=>each([[1178,88],[1158,78],[1138,68]],([y,r])=>path(`M${TX-r} ${y-26}v20q${r} 30 ${2*r} 0v-20Z`,round(STONE),STONE[3],2)+path(`M${TX-r} ${y-26}q${r} 30 ${2*r} 0l-8-16q${8-r} 16 ${16-2*r} 0Z`,STONE[0],STONE[3],2)),
  bulbs:times(2,n=>()=>each([-78,-62,-49,-38,-28,28,38,49,62,78],(a,i)=>bulb(...S(BROAD+2,a,28),(i+n)%2?8:6)))};

// ---------- the roof garden
const TUBS=[[372,1022],[416,1130]], TROUGHS=[[684,1482,-5],[818,1462,-11]];
const tub=(m,band)=>turned(0,0,[[24,0],[34,24],[36,48]],m)+line('M-32-20q32 18 64 0',band[1],5)+drum(0,-46,39,7,m)+oval(0,-53,31,12,HOLE);
const trough=m=>box(-62,-38,124,38,body(m),m[3],2.5)+box(-67,-45,134,10,lit(m,.8),m[3])+each([-52,4],x=>box(x,-28,48,20,'none',m[2]));
const garden={before:()=>each(TUBS,p=>stands(...p,.9,tub(M.faded,M.rust)+tube('M0-52q-6-40 4-70m-5 34l-22-22m25 6l20-16',4,M.drift)+weeds(0,-50,.6)))
    +each(TROUGHS,([x,y,turn])=>at(x,y,1,trough(M.drift)+weeds(-30,-42,.8)+weeds(26,-42,.6),turn)),
  tubs:()=>each(TUBS,p=>stands(...p,.9,tub(TEAL,M.gold)))+each(TROUGHS,([x,y,turn])=>shade(x,y,66,12)+at(x,y,1,trough(TEAL),turn)),
  trees:()=>each(TUBS,([x,y])=>tube(`M${x} ${y-48}q-5-24 0-54`,6,M.wood)+shrub(x,y-132,1.08,GREEN)+each(scatter(9,x,y-136,40,31),([u,v])=>oval(u,v,8.5,8,rad(TANGERINE.slice(0,3),[.35,.3,.8]),TANGERINE[3],1.4))),
  flowers:()=>each(TROUGHS,([x,y,turn])=>at(x,y,1,blooms(-42,-52,31)+blooms(42,-52,31)+blooms(0,-60,33,TANGERINE)+blooms(-54,-26,18),turn))};

// ---------- the band
// A grand piano from its plan: u runs along the keys, v from the keys to the tail. The lid is the same plan, hinged on the straight side.
const piano=()=>{const P=plan(-104,-8,9),TOP=82,edge=[[0,0],[0,110],[2,200],[26,238],[66,232],[88,186],[104,130],[142,96],[158,60],[158,0]],m=IVORY;
  const outline=f=>curve(edge.map(f))+'Z',level=h=>outline(([u,v])=>P(u,v,h)),lid=([u,v])=>P(u*cos(32),v*.9+22,TOP+u*sin(32)),quad=(u,w,v,d,h)=>poly([P(u,v,h),P(u+w,v,h),P(u+w,v+d,h),P(u,v+d,h)]);
  return each([[46,210],[10,-6],[148,-6]],p=>turned(...P(...p),[[4,0],[5,16],[9,54]],M.gold))+path(level(TOP-32),m[2],m[3],2.5)+each(8,i=>path(level(TOP-30+i*4),lit(m,.1+i*.04)))
    +path(level(TOP),m[0],m[3],2)+path(outline(([u,v])=>P(9+u*.88,18+v*.87,TOP)),body(M.gold),M.gold[3],1.6)+line(each(9,i=>poly([P(18+i*14,24,TOP),P(18+i*14,[200,212,214,206,170,122,102,92,76][i],TOP)],'')),M.gold[2],1.6)
    +tube(poly([P(150,64,TOP),lid([146,50])],''),3,M.gold)+at(3,4,1,path(outline(lid),MAGENTA[3],MAGENTA[3],3))+path(outline(lid),body(MAGENTA),MAGENTA[3],2.5)+line(curve([[18,30],[18,120],[24,196]].map(lid)),'#FFD8EC',5,.8)
    +path(poly([P(0,0,TOP),P(158,0,TOP),P(158,0,TOP-20),P(0,0,TOP-20)]),lit(m,.4),m[3],2)+path(quad(0,158,-46,46,TOP-30),m[2],m[3],2)+path(quad(0,158,-46,46,TOP-19),'#FFFFFF',m[3],2)
    +line(each(16,i=>poly([P(9+i*9.3,0,TOP-19),P(9+i*9.3,-46,TOP-19)],'')),m[2],1.2)+each([0,1,3,4,5,7,8,10,11,12,14,15],i=>path(quad(6.5+i*9.3,5,-26,26,TOP-19),PLUM[3]))};
const stool=()=>tube('M-16 0l4-26M18 2l-4-28M2 8V-24',4,M.gold)+drum(0,-26,27,11,MAGENTA);
const fiddle=()=>at(0,0,1,line('M0 0v-16',PLUM[3],4)+path('M0-12C-52-10-50-58-30-70Q-20-82-30-94C-42-118-18-134 0-136C18-134 42-118 30-94Q20-82 30-70C50-58 52-10 0-12Z',body(TANGERINE),TANGERINE[3],3)
  +line('M-27-110q4-14 14-17M-36-44q0-12 6-17','#FFF4D0',4)+tube('M0-84V-186',6,PLUM)+oval(0,-194,8,10,body(TANGERINE),TANGERINE[3],2)+line('M-11-180h22M-16-76q-6 10 0 14t-2 14M16-76q6 10 0 14t2 14M-9-58H9',TANGERINE[3],2.8)
  +path('M-6-46H6L2-16H-2Z',PLUM[2])+line('M-2-46V-180M2-46V-180','#FFF0D0',.9),9);
const drums=()=>tube('M-56 0V-76M-66 4l10-12 10 12',2.5,M.gold)+at(-56,-78,.85,oval(0,0,29,8,body(M.gold),M.gold[3],2),-12)+oval(12,-46,40,40,MAGENTA[2],MAGENTA[3])+each([-18,26],x=>drum(x,-80,20,15,MAGENTA,IVORY))+tube('M-24-12l-10 16M26-12l10 16',3,M.gold)
  +oval(0,-40,41,41,body(M.gold),M.gold[3])+oval(0,-40,34,34,body(IVORY),M.gold[3],1.6)+quaver(-5,-32,1.2,MAGENTA);
const sheeted=()=>{const hem=times(19,(_,t)=>[lerp(118,-116,t),-14+22*sin(t*180)+(t*18%2<1?5:-5)]),top=[[-106,-80],[-92,-100],[-62,-112],[-44,-160],[-22,-170],[14,-140],[52,-120],[96,-110],[110,-78]];
  return tube('M-84-14l-3 22M-6-4l2 30M88-12l4 20',9,M.drift)+path(curve([...top,...hem],true),lin([WORN[0],WORN[1],WORN[2]],[.1,0,.8,1]),WORN[3],2.8)+path('M-92-100C-66-112-50-160-30-168C-6-166 10-130 40-122C68-112 90-112 104-94C60-72-40-76-92-100Z',WORN[0])
    +each([[-84,-88,-96,-4,9],[-46,-78,-56,6,11],[6,-74,0,14,9],[52,-76,54,8,12],[92,-88,98,-6,8]],([a,b,u,v,w])=>fade(.6,path(`M${a} ${b}Q${a-w} ${(b+v)/2} ${u-w} ${v}h${2*w}Q${a+w*.6} ${(b+v)/2} ${a} ${b}Z`,WORN[2])))
    +line('M-44-158Q-30-120-46-84M-14-160Q12-120 14-80',WORN[2],2.4)+tube('M-108-44Q0-14 112-46',3.5,M.rust)+tube('M-2-28q-18 8-14 22m14-22q12 12 24 14',3,M.rust)+at(64,-52,1,box(-16,-11,32,22,FADED[0],FADED[2])+line('M-20-6h7M-20 4h7M13-6h7M13 4h7',FADED[3],1.8),8)};
const band={before:()=>stands(890,1340,1,sheeted())+dove(930,1226,1.1,M.faded),
  piano:()=>stands(872,1338,1.04,piano())+stands(842,1350,.86,stool()), bass:()=>stands(1010,1346,.92,fiddle()), drums:()=>stands(478,1268,.9,drums())};

// ---------- tables for the guests
const chair=m=>tube('M-15 2l3-34M15 2l-3-34M-13-38L-15-62M13-38L15-62',2.6,m)+tube(heart(0,-70,19),2.8,m)+drum(0,-30,20,6,m==M.gold?MAGENTA:m);
const TABLES=[[128,1310],[286,1428]];
const table=()=>{const hem=times(37,i=>[-62+i*3.45,2+19*sin(i*5)+3*cos(i*80)]);return path('M52-62'+'L'+curve([...hem].reverse()).slice(1)+'L-52-62Z',round(IVORY),IVORY[3],2.2)+each([-44,-18,10,36],x=>fade(.6,path(`M${x*.9}-50L${x-6} ${17-x*x/150}h13Z`,IVORY[2])))+line(curve(hem.slice(1,-1).map(([x,y])=>[x*.96,y-7])),MAGENTA[1],2.6)+path('M-53-62L-55-34Q-42-18-28-34Q0 4 28-34Q42-18 55-34L53-62Z',round(TANGERINE),TANGERINE[3],2)
  +oval(0,-62,53,23,lin([TANGERINE[0],TANGERINE[1]]),TANGERINE[3],2)};
const tables={before:()=>stands(110,1300,1,tube('M0 0L4-130',5,M.drift))+stands(330,1420,1,tube('M0 0L-8-126',5,M.drift))+line(curve(trace(sag([114,1174],[322,1298],22))),FADED[3],2.5)
    +each([[.18,WORN,'M-24-2L-38 16-28 28-19 20-20 62Q0 68 20 62L19 20 28 28 38 16 24-2Q0 12-24-2Z'],[.42,M.faded,'M-10-2H10V30q20 6 14 20H-6Q-12 46-10-2Z'],[.62,['#FFD8C0','#E8A498','#A86880','#683C60'],'M-17-2H17L22 66H6L0 26-6 66H-22Z'],[.82,M.faded,'M-10-2H10V30q20 6 14 20H-6Q-12 46-10-2Z']],([t,m,d],i)=>at(...sag([114,1174],[322,1298],22)(t),1.08,path(d,lin([m[0],m[1],m[2]]),m[3],2.2)
      +(i%2?line('M-10 6h20M-10 16h20',m[2],3.5):i?line('M-19 12h38M0 26v-20',m[3],1.8,.6):line('M0 8v54',m[3],1.6,.6)+oval(0,24,1.8,1.8,m[3])+oval(0,38,1.8,1.8,m[3])+box(6,42,14,13,FADED[1],FADED[3],1.4))+each([-9,9],x=>line(`M${x}-8v10`,M.rust[2],3.6)),[-3,6,-4,3][i]))+stands(170,1376,1,at(0,-14,1,chair(M.rust),-70)),
  chairs:()=>each(TABLES,([x,y])=>stands(x-74,y-8,1,chair(M.gold))+stands(x+74,y-12,1,chair(M.gold))), cloths:()=>each(TABLES,([x,y])=>oval(x,y,120,52,rad([[0,'#FFC860',.8],[1,'#FF9050',0]])))+each(TABLES,p=>shade(...p,60)+stands(...p,1,table())),
  candles:()=>each(TABLES,([x,y])=>each([-31,31],u=>oval(x+u,y-59,14,6.5,'#FFFFFF',MAGENTA[2],1.5))+blooms(x,y-70,17)+tube(`M${x} ${y-78}v-20`,4,IVORY)+glow(x,y-110,30)+oval(x,y-109,4,7.5,'#FFFAD0',TANGERINE[1],1.5))};

// ---------- strings of light, from the tower to two masts
const MASTS=[R(RIM,225,-8),R(RIM,135,-8)], string=(a,b,drop,k)=>{const f=sag(a,b,drop);
  return line(curve(trace(f)),PLUM[3],2.5)+each(k,i=>{const [x,y]=f((i+.6)/(k+.2));return i%2?lantern(x,y,19,[MAGENTA,TANGERINE][i>>1&1],rnd(-6,6)):bulb(x,y+9,7.5)})};
const mast=([x,y],top)=>tube(`M${x} ${y-76}V${top}`,5,M.gold)+oval(x,top-4,8,8,body(M.gold),M.gold[3],2);
const lights={before:()=>line('M476 640Q440 760 452 850',FADED[3],2.5)+each([[460,700],[451,770],[452,856]],p=>oval(...p,7,9,body(WORN),WORN[3],1.6)),
  masts:()=>mast(MASTS[0],716)+mast(MASTS[1],706),
  left:()=>string([MASTS[0][0],720],[472,620],74,11), right:()=>string([868,640],[MASTS[1][0],710],40,5)};

// ---------- the wedding
const curtain=d=>at(TX,0,[d,1],cloth([[206,560],[212,700],[204,832],[214,900],[220,978]],[[84,560],[150,690],[184,832],[172,900],[158,984]],['#FF5CA8','#D82484','#7C1060','#580C48'],4)+bow(194,836,1.2,M.gold));
const BROWN=['#D8A070','#B87848','#8E5432','#56301C'], TAN=['#FFDDB4','#EDB482','#CE8860','#8C5030'];
const TRUMPET=()=>tube('M0 18V-14M0 10q7 2 7-6V-6q0-6-7-4',2,M.gold)+path('M-2-12Q-3-26-11-32H11Q3-26 2-12Z',body(M.gold),M.gold[3],1.4)+oval(0,-32,11,3.4,M.gold[2],M.gold[3],1.3)+line('M-5-27q2 3 3 8','#FFFFFF',1.3);
const pair=()=>blur(3,.35,oval(TX+8,1040,78,14,DUSK))
  +at(TX+45,1036,1.3,arm([[-22,-86],[-31,-76],[-34,-62]],TAN,IVORY,12)+suit(IVORY,{b:26,trousers:SLATE,skin:TAN,rows:2,buttons:SLATE[1]})+path('M-25.5-56Q0-49 25.500-56L26-45Q0-37-26-45Z',lin([TANGERINE[0],TANGERINE[1],TANGERINE[2]],ACROSS),TANGERINE[3],1.5)
    +path('M-12-46Q0-43 12-46L14-26Q0-20-14-26Z',lin([IVORY[0],IVORY[1],IVORY[2]],ACROSS),IVORY[3],1.5)+path(heart(0,-33,4),MAGENTA[1])+bow(0,-92,.44,TANGERINE)+bract(17,-80,6)+arm([[23,-86],[37,-70],[30,-56]],TAN,IVORY,12)+hand(29,-51,TAN,8)+head('town-roof','mateo',0,-99,-6))
  +at(TX-44,1036,1.3,arm([[15,-88],[27,-78],[34,-64]],BROWN,MAGENTA,9.5)+suit(MAGENTA,{b:17,trousers:PLUM,skin:BROWN,shoes:IVORY})+line('M-6.4-96L0-65 6.4-96',PLUM[2],2.4)+bow(0,-93,.36,TANGERINE)+blooms(10,-80,5.5,TANGERINE)
    +at(-40,-95,1.1,TRUMPET(),-24)+arm([[-15,-88],[-31,-74],[-37,-90]],BROWN,MAGENTA,9.5)+hand(-38,-94,BROWN,150)+head('town-roof','dev',0,-105,5))
  +clasped(TX+1,954,BROWN,TAN);
const couple=()=>at(TX,1036,1.14,at(-TX,-1036,1,pair()));
const wedding={curtains:()=>curtain(-1)+curtain(1),
  garland:()=>each([-1,1],d=>each(7,(i,t)=>blooms(TX+d*lerp(28,204,t),554+12*sin(t*180),22+t*7,i%3==1?TANGERINE:i%3?M.cream:MAGENTA))+blooms(TX+d*212,592,20,TANGERINE)
    +each([[150,1052,27,MAGENTA],[116,1066,22,M.cream],[180,1030,22,TANGERINE]],([u,y,r,m])=>blooms(TX+d*u,y,r,m)))+rose(TX,552,20,M.cream),
  petals:()=>each(9,(_,t)=>petals(5,...way(lerp(.12,.98,t),0),80,16,[MAGENTA,TANGERINE])), couple};

export const decorations={deck,railing,tower,clock,lights,stall,dovecote,stage,wedding,garden,band,tables};
export const stack=['back',...Object.keys(decorations),'front'];
export const icons={deck:[420,1170,300],railing:[230,750,230],tower:[480,322,410],clock:[480,534,380,'tower'],lights:[212,650,170],stall:[0,830,420,'deck'],dovecote:[810,812,350,'deck'],stage:[400,640,600,'deck','tower','clock'],
  wedding:[430,540,520,'tower','clock','stage'],garden:[240,836,320,'deck'],band:[730,1080,340,'deck'],tables:[30,1140,194,'deck']};
export const breadth=[-220,1300];
export const cover=[100,540];
export const portrait={box:[528,780,262,276],draw:pair};
